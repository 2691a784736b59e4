return (include "windows/achievements/goals.part")("SevenDays")
