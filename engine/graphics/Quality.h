// How much the picture may cost. Weak devices set it before anything is loaded.
#pragma once

namespace engine {

class Quality {
public:
    // 0: rough edges; 1 and more: smooth ones.
    static int Level();
    static void SetLevel(int level);

    // Textures that are made from now on keep half their width and height on the card; all else about them stays.
    static bool HalvesTextures();
    static void SetHalvesTextures(bool on);
};

} // namespace engine
