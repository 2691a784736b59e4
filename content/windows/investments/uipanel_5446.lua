return (include "windows/investments/investment.part")("VipInvestment")
