-- The login: Willowford, from the mill road. The camera comes down into it.
include "places/1003_willowford.place"

stage {
    where = inside { { 43, 41 }, { 48, 92 }, { 62, 102 }, { 88, 104 }, { 108, 84 }, { 110, 62 } },
    objects = "places/login.part",
}
