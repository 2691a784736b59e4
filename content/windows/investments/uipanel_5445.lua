return (include "windows/investments/investment.part")("YuanbaoInvestment")
