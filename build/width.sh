# Names each line of C# in a folder that is over 140 characters, in the form in which the build tells errors.
# Path data and JSON literals can't be broken well and are let through.
path_data='"[Mm] ?-?[0-9{.]'
json='"\w+\\?" ?:'
! LC_ALL=C.UTF-8 grep -rnP --include='*.cs' "^(?=.{141})(?!.*($path_data|$json))" "$1" |
  sed -E 's/^([^:]+):([0-9]+):.*/\1(\2): error WIDTH: The line is over 140 characters./' | grep .
