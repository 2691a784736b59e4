-- The same cards in a small panel over the levels.
return object "VipCardSmallPanel" { active = false }
