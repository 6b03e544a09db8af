#include "platform/ar/room/room_shape.h"

#include <algorithm>
#include <array>
#include <functional>

#include "engine/math/places.h"
#include "engine/rendering/mesh_builder.h"

namespace Zal {

using Engine::Colour;
using Engine::Hex;
using Engine::Mesh;
using Engine::MeshBuilder;
using Engine::Vector3;

namespace {

constexpr float SIDE = RoomShape::SIDE, FRONT = RoomShape::FRONT, BACK = RoomShape::BACK,
                HEIGHT = RoomShape::HEIGHT;

// The window, in the left wall.
constexpr float SILL = 0.85f, LINTEL = 2.35f, WINDOW_FROM = -1.5f, WINDOW_TO = 0.9f;
constexpr Vector3 WINDOW{-SIDE, (SILL + LINTEL) / 2, (WINDOW_FROM + WINDOW_TO) / 2};

struct Box {
  Vector3 Low, High;
  Colour Paint;
};
// What stands on the floor, and keeps others from standing there.
const Box SOFA{{-3.1f, 0, 3.95f}, {-0.9f, 0.42f, 4.85f}, Hex(0x5E9AA8)};
const Box SHELF{{0.5f, 0, 4.8f}, {2.7f, 0.78f, 5.15f}, Hex(0xE2C9A2)};
const Box TABLE{{2.3f, 0, 0.9f}, {3.2f, 0.5f, 2.1f}, Hex(0xD9B488)};
const Box* const FURNITURE[] = {&SOFA, &SHELF, &TABLE};

float Fall(float distance, float reach) { return std::exp(-std::max(distance, 0.0f) / reach); }

float DistanceToBox(const Box& box, const Vector3& place) {
  const float x = std::max({box.Low.X - place.X, 0.0f, place.X - box.High.X});
  const float z = std::max({box.Low.Z - place.Z, 0.0f, place.Z - box.High.Z});
  return std::hypot(x, z);
}

// The patch that the sun draws on the floor: soft at its edges.
float SunOnFloor(const Vector3& place) {
  const Vector3 towards = RoomShape::LIGHT * ((-SIDE - place.X) / RoomShape::LIGHT.X);
  const float height = place.Y + towards.Y, along = place.Z + towards.Z;
  const auto within = [](float value, float low, float high) {
    constexpr float SOFT = 0.22f;
    return Engine::Clamp01((value - low) / SOFT) * Engine::Clamp01((high - value) / SOFT);
  };
  const float middle = (WINDOW_FROM + WINDOW_TO) / 2;  // there is a bar
  return within(height, SILL, LINTEL) *
         (within(along, WINDOW_FROM, middle - 0.04f) + within(along, middle + 0.04f, WINDOW_TO));
}

// How a surface looks in the window's light, darker in corners and where furniture stands.
Colour Lit(const Colour& paint, const Vector3& place, const Vector3& normal) {
  const Vector3 way = WINDOW - place;
  const float distance = way.Length();
  const float window =
      std::max(normal.Dot(way.Normalised()), 0.0f) * 1.15f / (1 + 0.13f * distance * distance);
  float corner = 1;
  const auto darken = [&corner](float towards, float share) { corner *= 1 - share * Fall(towards, 0.28f); };
  if (std::abs(normal.Y) < 0.5f) darken(place.Y, 0.2f), darken(HEIGHT - place.Y, 0.14f);
  if (std::abs(normal.X) < 0.5f) darken(SIDE - std::abs(place.X), 0.2f);
  if (std::abs(normal.Z) < 0.5f) darken(FRONT - place.Z, 0.2f), darken(place.Z - BACK, 0.2f);
  const bool isFloor = place.Y < 0.03f && normal.Y > 0.9f;
  if (isFloor) {
    for (const Box* thing : FURNITURE) corner *= 1 - 0.5f * Fall(DistanceToBox(*thing, place), 0.16f);
  }
  const float sun = isFloor ? SunOnFloor(place) * 0.3f : 0;
  const float light = (0.76f + 0.08f * normal.Y + 0.45f * window) * corner;
  const auto mix = [](float value) { return Engine::Clamp01(value); };
  // Daylight is warm where the sun shines, and a little cool elsewhere.
  return {mix(paint.R * (light * 0.99f + sun)), mix(paint.G * (light + sun * 0.93f)),
          mix(paint.B * (light * 1.03f + sun * 0.74f)), 1};
}

class Shape {
 public:
  using Paint = std::function<Colour(int column, int row)>;

  // A flat piece in cells, each with its own paint.
  void AddPatch(Vector3 corner, Vector3 along, Vector3 up, int columns, int rows, const Paint& paint) {
    const Vector3 normal = up.Cross(along).Normalised();
    for (int row = 0; row < rows; row++) {
      for (int column = 0; column < columns; column++) {
        const auto at = [&](int right, int above) {
          return corner + along * (float(column + right) / float(columns)) +
                 up * (float(row + above) / float(rows));
        };
        AddCell({at(0, 0), at(1, 0), at(1, 1), at(0, 1)}, normal, paint(column, row));
      }
    }
  }
  void AddCell(const std::array<Vector3, 4>& corners, Vector3 normal, const Colour& colour) {
    const auto first = int32_t(_mesh->Vertices.size());
    for (const Vector3& place : corners) AddCorner(place, normal, Lit(colour, place, normal));
    _mesh->Triangles.insert(_mesh->Triangles.end(),
                            {first, first + 1, first + 2, first, first + 2, first + 3});
  }
  void AddPatch(Vector3 corner, Vector3 along, Vector3 up, int columns, int rows, const Colour& colour) {
    AddPatch(corner, along, up, columns, rows, [&colour](int, int) { return colour; });
  }
  void AddBox(const Box& box) {
    const Vector3 size = box.High - box.Low;
    const Vector3 x{size.X, 0, 0}, y{0, size.Y, 0}, z{0, 0, size.Z};
    AddPatch(box.Low + y, x, z, 6, 3, box.Paint);           // above
    AddPatch(box.Low, x, y, 6, 3, box.Paint);               // what the player sees first
    AddPatch(box.Low + z, z * -1, y, 3, 3, box.Paint);      // left
    AddPatch(box.Low + x, z, y, 3, 3, box.Paint);           // right
    AddPatch(box.Low + x + z, x * -1, y, 2, 2, box.Paint);  // behind
  }
  // Something that is rounder.
  void Add(const Mesh& part) {
    const auto first = int32_t(_mesh->Vertices.size());
    for (size_t i = 0; i < part.Vertices.size(); i++)
      AddCorner(part.Vertices[i], part.Normals[i], Lit(part.Colours[i], part.Vertices[i], part.Normals[i]));
    for (const int32_t corner : part.Triangles) _mesh->Triangles.push_back(first + corner);
  }
  // What is bright by itself.
  void AddGlow(const Mesh& part) {
    const auto first = int32_t(_mesh->Vertices.size());
    for (size_t i = 0; i < part.Vertices.size(); i++)
      AddCorner(part.Vertices[i], part.Normals[i], part.Colours[i]);
    for (const int32_t corner : part.Triangles) _mesh->Triangles.push_back(first + corner);
  }

  const Engine::Ptr<Mesh>& Result() const { return _mesh; }

 private:
  void AddCorner(Vector3 place, Vector3 normal, const Colour& colour) {
    _mesh->Vertices.push_back(place);
    _mesh->Normals.push_back(normal);
    _mesh->Colours.push_back(colour);
  }

  const Engine::Ptr<Mesh> _mesh = Engine::New<Mesh>("Room");
};

// --- The room itself

// Boards of slightly different wood, laid along the room.
void AddFloor(Shape& shape) {
  constexpr int BOARDS = 34, ROWS = 44;
  const auto paint = [](int column, int row) {
    const int board = (column * 7 + (row + column * 5) / 11 * 3) % 5;
    const Colour tone = Engine::Lerp(Hex(0xC99A69), Hex(0xDDB283), float(board) / 4);
    return column % 2 ? tone : Engine::Lerp(tone, Hex(0xB98A5B), 0.12f);
  };
  shape.AddPatch({-SIDE, 0, BACK}, {2 * SIDE, 0, 0}, {0, 0, FRONT - BACK}, BOARDS, ROWS, paint);
}

void AddWalls(Shape& shape) {
  const Colour wall = Hex(0xF3E9DA), accent = Hex(0xA9C9BE), board = Hex(0xFFFFFF);
  constexpr float LENGTH = FRONT - BACK, BOARD = 0.11f;
  shape.AddPatch({-SIDE, 0, FRONT}, {2 * SIDE, 0, 0}, {0, HEIGHT, 0}, 20, 10, accent);
  shape.AddPatch({SIDE, 0, BACK}, {-2 * SIDE, 0, 0}, {0, HEIGHT, 0}, 12, 8, wall);
  shape.AddPatch({SIDE, 0, FRONT}, {0, 0, -LENGTH}, {0, HEIGHT, 0}, 24, 10, wall);
  // Around the window
  shape.AddPatch({-SIDE, 0, BACK}, {0, 0, WINDOW_FROM - BACK}, {0, HEIGHT, 0}, 8, 10, wall);
  shape.AddPatch({-SIDE, 0, WINDOW_TO}, {0, 0, FRONT - WINDOW_TO}, {0, HEIGHT, 0}, 14, 10, wall);
  shape.AddPatch({-SIDE, 0, WINDOW_FROM}, {0, 0, WINDOW_TO - WINDOW_FROM}, {0, SILL, 0}, 8, 4, wall);
  shape.AddPatch({-SIDE, LINTEL, WINDOW_FROM}, {0, 0, WINDOW_TO - WINDOW_FROM}, {0, HEIGHT - LINTEL, 0}, 8, 2,
                 wall);
  shape.AddPatch({-SIDE, HEIGHT, FRONT}, {2 * SIDE, 0, 0}, {0, 0, -LENGTH}, 10, 12, Hex(0xFAF6EE));
  constexpr float AHEAD = 0.02f;
  shape.AddPatch({-SIDE, 0, FRONT - AHEAD}, {2 * SIDE, 0, 0}, {0, BOARD, 0}, 20, 1, board);
  shape.AddPatch({SIDE - AHEAD, 0, FRONT}, {0, 0, -LENGTH}, {0, BOARD, 0}, 20, 1, board);
  shape.AddPatch({-SIDE + AHEAD, 0, BACK}, {0, 0, LENGTH}, {0, BOARD, 0}, 20, 1, board);
}

void AddWindow(Shape& shape) {
  MeshBuilder sky;
  const auto pane = [&sky](float from, float to, float low, float high, const Colour& below,
                           const Colour& above) {
    const float x = -SIDE - 0.1f;
    sky.AddPlate({{x, low, from}, {x, high, from}, {x, high, to}, {x, low, to}},
                 Engine::Lerp(below, above, 0.5f), above);
  };
  pane(WINDOW_FROM, WINDOW_TO, SILL, SILL + 0.5f, Hex(0xA8D58E), Hex(0xC4E4B4));
  pane(WINDOW_FROM, WINDOW_TO, SILL + 0.5f, LINTEL, Hex(0xE4F6FF), Hex(0xB5E2FB));
  shape.AddGlow(*sky.Build("Sky"));
  const float middle = (WINDOW_FROM + WINDOW_TO) / 2;
  for (const float z : {WINDOW_FROM, middle, WINDOW_TO})
    shape.AddBox({{-SIDE - 0.05f, SILL, z - 0.035f}, {-SIDE + 0.03f, LINTEL, z + 0.035f}, Colour()});
  shape.AddBox(
      {{-SIDE - 0.05f, SILL - 0.05f, WINDOW_FROM - 0.1f}, {-SIDE + 0.16f, SILL, WINDOW_TO + 0.1f}, Colour()});
  shape.AddBox({{-SIDE - 0.05f, LINTEL, WINDOW_FROM}, {-SIDE + 0.03f, LINTEL + 0.07f, WINDOW_TO}, Colour()});
}

// --- What makes it somebody's

void AddPicture(Shape& shape, float x, float height, float size, const Colour& low, const Colour& high) {
  constexpr float AHEAD = FRONT - 0.03f;
  const float half = size / 2;
  shape.AddPatch({x - half - 0.05f, height - half - 0.05f, AHEAD}, {size + 0.1f, 0, 0}, {0, size + 0.1f, 0},
                 1, 1, Hex(0xFFFFFF));
  shape.AddPatch({x - half, height - half, AHEAD - 0.01f}, {size, 0, 0}, {0, size, 0}, 1, 6,
                 [&](int, int row) { return Engine::Lerp(low, high, float(row) / 5); });
}

void AddPlant(Shape& shape, Vector3 foot, float size) {
  MeshBuilder plant;
  plant.AddTube(
      {{foot, 0.13f * size, 0.13f * size}, {foot + Vector3(0, 0.3f * size, 0), 0.18f * size, 0.18f * size}},
      {Hex(0xFFFFFF), Hex(0xD8D4CC)}, 12);
  for (int i = 0; i < 11; i++) {
    const float angle = float(i) * 2.4f, lean = 0.18f + 0.05f * float(i % 4);
    const Vector3 from = foot + Vector3(0, 0.28f * size, 0);
    const Vector3 tip =
        from + Vector3(std::sin(angle) * lean, 0.55f + 0.09f * float(i % 5), std::cos(angle) * lean) * size;
    plant.AddCone(from, tip, 0.05f * size, {Hex(0x8CCB6B), Hex(0x4F9450)}, 5);
    plant.AddBall(tip, Vector3(0.11f, 0.07f, 0.11f) * size, {Hex(0x9EDB78), Hex(0x5BA557)}, 6);
  }
  shape.Add(*plant.Build("Plant"));
}

void AddFurniture(Shape& shape) {
  for (const Box* thing : FURNITURE) shape.AddBox(*thing);
  // The sofa's back and arms, and cushions
  const Colour cloth = Hex(0x6BAAB8);
  shape.AddBox({{SOFA.Low.X, 0.42f, 4.55f}, {SOFA.High.X, 0.86f, 4.85f}, cloth});
  shape.AddBox({{SOFA.Low.X - 0.18f, 0, 3.95f}, {SOFA.Low.X, 0.62f, 4.85f}, cloth});
  shape.AddBox({{SOFA.High.X, 0, 3.95f}, {SOFA.High.X + 0.18f, 0.62f, 4.85f}, cloth});
  MeshBuilder soft;
  soft.AddBall({-2.6f, 0.62f, 4.42f}, {0.24f, 0.2f, 0.12f}, {Hex(0xFFC96B), Hex(0xE89F45)}, 16);
  soft.AddBall({-1.35f, 0.62f, 4.42f}, {0.24f, 0.2f, 0.12f}, {Hex(0xFF9A85), Hex(0xE06C5C)}, 16);
  // A lamp beside the shelf
  soft.AddTube({{{3.05f, 0, 4.7f}, 0.16f, 0.16f}, {{3.05f, 0.03f, 4.7f}, 0.16f, 0.16f}}, Hex(0xC9A063), 14);
  soft.AddTube({{{3.05f, 0.03f, 4.7f}, 0.016f, 0.016f}, {{3.05f, 1.5f, 4.7f}, 0.016f, 0.016f}}, Hex(0xC9A063),
               6);
  shape.Add(*soft.Build("Cushions"));
  MeshBuilder shade;
  shade.AddTube({{{3.05f, 1.4f, 4.7f}, 0.24f, 0.24f}, {{3.05f, 1.75f, 4.7f}, 0.15f, 0.15f}},
                {Hex(0xFFF1CB), Hex(0xFFDF9C)}, 16);
  shape.AddGlow(*shade.Build("Shade"));
  // Books on the shelf
  constexpr uint32_t COVERS[] = {0xE0705C, 0x5C8FD0, 0xF2C14E, 0x6DB28A, 0x9B7BC4, 0xEE9A62, 0x4FA3A8};
  float x = 0.62f;
  for (int i = 0; i < 12; i++) {
    const float width = 0.035f + 0.012f * float(i * 5 % 3), height = 0.2f + 0.03f * float(i * 3 % 4);
    shape.AddBox({{x, 0.78f, 4.87f}, {x + width, 0.78f + height, 5.05f}, Hex(COVERS[i % 7])});
    x += width + 0.004f;
  }
  AddPlant(shape, {2.35f, 0.78f, 4.98f}, 0.5f);
  AddPlant(shape, {-2.95f, 0, 2.7f}, 1.25f);
  AddPlant(shape, {2.75f, 0.5f, 1.5f}, 0.42f);
  AddPicture(shape, -2.0f, 1.7f, 0.62f, Hex(0xF6B26B), Hex(0x7CC4E8));
  AddPicture(shape, 1.05f, 1.75f, 0.5f, Hex(0x6FB07F), Hex(0xF7E3A1));
  AddPicture(shape, 1.85f, 1.75f, 0.5f, Hex(0x8FA8DC), Hex(0xF5C6D0));
}

// In rings of many pieces, so that the sun can be seen on it.
void AddRug(Shape& shape) {
  constexpr int RINGS = 12, PIECES = 56;
  constexpr float RADIUS = 1.7f;
  const auto at = [](int ring, int piece) {
    const float angle = 6.2831853f * float(piece) / PIECES, radius = RADIUS * float(ring) / RINGS;
    return Vector3(std::sin(angle) * radius, 0.012f, 0.9f + std::cos(angle) * radius);
  };
  for (int ring = 0; ring < RINGS; ring++) {
    const Colour colour = ring == RINGS - 2 || ring == 5 ? Hex(0x86B3C4) : Hex(0xF4EBDA);
    for (int piece = 0; piece < PIECES; piece++)
      shape.AddCell({at(ring, piece), at(ring + 1, piece), at(ring + 1, piece + 1), at(ring, piece + 1)},
                    {0, 1, 0}, colour);
  }
}

}  // namespace

Engine::Ptr<Mesh> RoomShape::Make() {
  Shape shape;
  AddFloor(shape);
  AddRug(shape);
  AddWalls(shape);
  AddWindow(shape);
  AddFurniture(shape);
  return shape.Result();
}

bool RoomShape::IsFree(float x, float z) {
  constexpr float ROOM = 0.35f;  // that a player takes
  if (std::abs(x) > SIDE - ROOM || z < BACK + ROOM || z > FRONT - ROOM) return false;
  return std::ranges::none_of(FURNITURE,
                              [&](const Box* thing) { return DistanceToBox(*thing, {x, 0, z}) < ROOM; });
}

std::vector<Vector3> RoomShape::Features() {
  std::vector<Vector3> points;
  for (int i = 0; i < 260; i++) {
    const float across = Engine::Spread(i, 0.7548777f), along = Engine::Spread(i, 0.5698403f);
    const float x = (across * 2 - 1) * (SIDE - 0.2f), z = BACK + 0.2f + along * (FRONT - BACK - 0.4f);
    if (IsFree(x, z)) points.emplace_back(x, 0, z);
  }
  return points;
}

std::vector<ArPlane> RoomShape::Planes() {
  std::vector<ArPlane> planes{{{0, 0, (FRONT + BACK) / 2}, {2 * SIDE, FRONT - BACK}}};
  for (const Box* const thing : FURNITURE) {
    const Vector3 size = thing->High - thing->Low, middle = (thing->High + thing->Low) / 2;
    planes.push_back({{middle.X, thing->High.Y, middle.Z}, {size.X, size.Z}});
  }
  return planes;
}

}  // namespace Zal
