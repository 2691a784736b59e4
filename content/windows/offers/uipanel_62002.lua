return (include "windows/offers/offer.part")("FullJade")
