return (include "windows/investments/investment.part")("MonthInvestment")
