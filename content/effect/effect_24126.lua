return include "effects/rain_of_arrows.part"
