return (include "windows/offers/offer.part")("TitleOffer")
