return (include "windows/achievements/goals.part")("Achievements", 4)
