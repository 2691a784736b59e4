return (include "effects/grade.part")(1, "FFB84A")
