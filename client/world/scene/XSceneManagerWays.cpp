// Ways over the ground of the place, around what the server blocks.
#include "client/world/scene/XSceneManager.h"

namespace client {

XFourPath& XSceneManager::GetFourPath() {
    m_FourPath.Block(m_CollideDatas); // they come in bunches, so not with each of them
    return m_FourPath;
}

std::vector<Vector3> XSceneManager::FindPath(const Vector3& posFrom, const Vector3& posTo) {
    return GetFourPath().FindPath(posFrom, posTo);
}

bool XSceneManager::IsNearestTo(const Vector3& goal, const Vector3& pos) {
    return GetFourPath().IsNearestTo(goal, pos);
}

Vector3 XSceneManager::GetLineReachablePoint(const Vector3& posFrom, const Vector3& posTo) {
    return GetFourPath().GetLineReachablePoint(posFrom, posTo);
}

Vector3 XSceneManager::GetNextPoint(const Vector3& posFrom, const Vector3& dir) {
    return XFourPath::GetNextPoint(posFrom, dir);
}

} // namespace client
