-- Weapons that are refined. Their bonuses are shares, which count as they stand: each attribute's row tells what it is
-- worth in power.
ShenBingUIManager = { info = {} }

local damageTaken, damageDealt = 97, 99
function ShenBingUIManager.GetPowerAddValue() return { [damageTaken] = 1, [damageDealt] = 1 } end
