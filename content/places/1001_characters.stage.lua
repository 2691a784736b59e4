-- Where characters are chosen: the square of Willowford, from close by.
include "places/1003_willowford.place"

stage {
    where = inside { { 55, 56 }, { 52, 88 }, { 76, 100 }, { 98, 76 }, { 88, 52 } },
    objects = "places/characters.part",
}
