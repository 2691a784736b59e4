return (include "effects/grade.part")(2, "E08CFF")
