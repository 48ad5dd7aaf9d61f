namespace vendrel.purchases;

/// <summary>Sells products through a store.</summary>
public partial interface IPurchasesService;
