-- The player counts as transformed while he has the skills of another shape.
HearEvents({ EEvent.Skill_Reset_SkillPos }, function(_, arguments)
    local player = XLogicWorld.Sp().MainPlayer
    local skills = player.ChangeModelSkillList
    player.ChangeModel = arguments[0] and #skills > 0 and skills[0].IsActive
end)
