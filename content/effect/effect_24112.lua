return include "effects/spark.part"
