return (include "effects/grade.part")(3, "FFC23C")
