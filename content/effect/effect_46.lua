return (include "effects/grade.part")(1, "8FD8FF")
