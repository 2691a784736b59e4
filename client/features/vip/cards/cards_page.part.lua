-- The cards that make one a VIP, in place of the levels.
return object "vipCard" { active = false }
