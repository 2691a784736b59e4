// The land of a place as triangles: ground that is cut along the edges of roads, banks and fields, so that they stay
// sharp without any texture; slabs, grass, flowers and stones on it; and the skin of its water.
#pragma once

#include "engine/graphics/meshes/Mesh.h"
#include "tools/places/PlaceText.h"

namespace tools {

// Heights between the points of a net, for all that asks often.
class Heights {
public:
    explicit Heights(const PlaceText& place);

    float At(float x, float z) const;
    Vector3 NormalAt(float x, float z) const;

private:
    static constexpr float spacing = 0.25f;

    Vector2 m_low;
    int m_columns, m_rows;
    std::vector<float> m_values;
};

class Land {
public:
    static constexpr float cell = 8; // what is drawn in one call

    Land(const PlaceText& place, const Heights& heights);

    // What stands on the square of one cell, from its south-western corner. Bare colours, and no light-map coordinates.
    engine::MeshData Ground(Vector2 corner) const;
    // The fourth colour is how much it hides.
    engine::MeshData Water(Vector2 corner) const;

    bool HasWater(Vector2 corner) const;

    float DepthAt(float x, float z) const; // of the water; below 0 on land
    // Of all that the ground is made from.
    std::string Digest() const;

private:
    void LaySlabs(const PlaceText::Slabs& slabs);
    void AddSlabs(engine::MeshData& mesh, Vector2 corner) const;
    void AddGrass(engine::MeshData& mesh, Vector2 corner, const PlaceText::Grass& grass) const;
    void AddFlowers(engine::MeshData& mesh, Vector2 corner, const PlaceText::Flowers& flowers) const;
    void AddPebbles(engine::MeshData& mesh, Vector2 corner, const PlaceText::Pebbles& pebbles) const;
    void AddRipples(engine::MeshData& mesh, Vector2 corner) const;
    Vector3 OnGround(Vector2 place) const { return {place.x, m_heights.At(place.x, place.y), place.y}; }

    const PlaceText& m_place;
    const Heights& m_heights;
    Vector3 m_right, m_toCamera; // of the game's picture
    FieldPointer m_patches;
    FieldPointer m_waves;
    FieldPointer m_rim;
    struct PaintedSlab {
        Vector2 middle;
        Vector2 rim[8];
        Vector3 color;
    };
    std::vector<PaintedSlab> m_slabs;
};

} // namespace tools
