return (include "effects/grade.part")(1, "E08CFF")
