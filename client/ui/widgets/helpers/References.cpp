/*
 * Makes the fields of the reference holders known by name; they have no behaviour here.
 */
#include "client/ui/widgets/helpers/References.h"

namespace client {

DESCRIBE(AllShader) {
    FIELD(shades);
}

DESCRIBE(UIRefItem) {
    FIELD(m_useObjName);
    FIELD(m_CompnentName);
}

DESCRIBE(UIRefItemRoot) {
    FIELD(m_refItemObjArr);
}

DESCRIBE(UIRefRoot) {
    FIELD(m_refObjArr);
}

} // namespace client
