-- A tile of a painted place. Its picture comes when it is near.
return object "Tile" { MeshRenderer { mesh = "effects/parts:tile", material = "effects/parts:solid" } }
