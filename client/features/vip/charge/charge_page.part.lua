-- The page that sells.
return object "charge-bg" { active = false }
