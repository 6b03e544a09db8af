// Puts models together from simple solids, with a colour for each corner. Y points up.
#pragma once
#include <vector>

#include "engine/core/ptr.h"
#include "engine/rendering/mesh.h"

namespace Engine {

// What faces up, and what faces down.
struct Skin {
  Colour Above, Below;
  Skin(const Colour& both) : Above(both), Below(both) {}
  Skin(const Colour& above, const Colour& below) : Above(above), Below(below) {}
};

class MeshBuilder {
 public:
  // One cut through a tube: half as wide and half as high as the tube is there.
  struct Ring {
    Vector3 Middle;
    float Width, Height;
    int Bone = -1;  // that moves it; -1: as the rest of the tube
  };
  // What moves the corners that are added from now on, in models with bones.
  int Bone = 0;
  // A smooth skin around rings, closed at both ends.
  void AddTube(const std::vector<Ring>& rings, const Skin& skin, int sides = 12);
  void AddBall(Vector3 middle, Vector3 radii, const Skin& skin, int sides = 12);
  // From its foot to its tip.
  void AddCone(Vector3 foot, Vector3 tip, float radius, const Skin& skin, int sides = 6);
  // An upright block, whose outline is given from above in order.
  void AddBlock(const std::vector<Vector3>& outline, float height, const Colour& walls, const Colour& roof);
  // A flat piece with few corners that stand in order around it. The colours run from the first corner to the
  // others.
  void AddPlate(const std::vector<Vector3>& corners, const Colour& first, const Colour& others);
  void AddPlate(const std::vector<Vector3>& corners, const Colour& colour) {
    AddPlate(corners, colour, colour);
  }
  // One side of a closed body. Whoever sees it from outside sees its corners in clockwise order.
  void AddFace(const std::vector<Vector3>& corners, const Colour& colour);
  // A level disc, whose colour runs from its middle to its rim.
  void AddDisc(Vector3 middle, float radius, const Colour& inside, const Colour& rim, int sides = 32);
  // The soft shadow below what stands there. A little above the ground, or that would hide it.
  void AddShadow(Vector3 middle, float radius) {
    AddDisc(middle, radius, Hex(0x10202C, 0.5f), Hex(0x10202C, 0));
  }

  // With the places of its bones, when it has any.
  Ptr<Mesh> Build(std::string name, std::vector<Vector3> bonePlaces = {});

 private:
  int32_t AddCorner(Vector3 place, Vector3 normal, const Colour& colour, int bone = -1);
  void AddTriangle(int32_t a, int32_t b, int32_t c) {
    _mesh.Triangles.insert(_mesh.Triangles.end(), {a, b, c});
  }

  Mesh _mesh;
  std::vector<int32_t> _closed;  // triangles of closed bodies
};

}  // namespace Engine
