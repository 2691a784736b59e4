return (include "windows/offers/offer.part")("Chest", true)
