-- All privileges of all levels in one table.
return object "welfare-page" { active = false }
