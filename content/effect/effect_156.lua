return (include "effects/grade.part")(1, "FF7A5C")
