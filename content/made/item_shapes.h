// What the models of goods are put together from. They look at whoever stands before them, where X is to the right.
#pragma once
#include <numbers>
#include <vector>

#include "engine/math/quaternion.h"
#include "engine/rendering/mesh_builder.h"

namespace Zal::ItemShapes {

constexpr float PI = std::numbers::pi_v<float>;
constexpr Engine::Colour WHITE, GOLD = Engine::Hex(0xFFC93C), AMBER = Engine::Hex(0xF09A1A),
                                SILVER = Engine::Hex(0xDCE6F2), STEEL = Engine::Hex(0x93A6BD),
                                WOOD = Engine::Hex(0xB9763F), BARK = Engine::Hex(0x7E4A26),
                                ROSE = Engine::Hex(0xFF62C0);
Engine::Colour Lighter(const Engine::Colour& colour, float share);
Engine::Colour Darker(const Engine::Colour& colour, float share);

// Clockwise around the middle, from which all of it can be seen.
using Outline = std::vector<Engine::Vector2>;
Outline Round(float width, float height, int corners = 40);
Outline Star(int points, float radius, float depth);
Outline Heart();
Outline Bolt();
Outline ArrowUp();

// A plate with a slanted rim that catches the light. Its middle is its front's.
void AddPiece(Engine::MeshBuilder& builder, const Outline& outline, Engine::Vector3 middle, float thickness,
              const Engine::Colour& colour, const Engine::Colour& rim, float slant = 0.1f);

// Turned on a lathe around an upright axis: pairs of a radius and a height, from the foot up.
void AddTurned(Engine::MeshBuilder& builder, Engine::Vector3 foot,
               const std::vector<Engine::Vector2>& profile, const Engine::Skin& skin, int sides = 28);

// A bent rod.
void AddRod(Engine::MeshBuilder& builder, const std::vector<Engine::Vector3>& places, float radius,
            const Engine::Skin& skin, int sides = 10);

// An upright block, lighter on top.
void AddBox(Engine::MeshBuilder& builder, Engine::Vector3 low, Engine::Vector3 high,
            const Engine::Colour& walls);

// The game's sign.
void AddPaw(Engine::MeshBuilder& builder, Engine::Vector3 at, float size, const Engine::Colour& colour);

// Several models as one.
class Group {
 public:
  // Turned by angles in degrees, then put into its place.
  Group& Add(const Engine::Mesh& part, Engine::Vector3 at = {}, Engine::Vector3 turn = {}, float scale = 1);
  Engine::Ptr<Engine::Mesh> Build() { return Engine::New<Engine::Mesh>(std::move(_mesh)); }

 private:
  Engine::Mesh _mesh;
};

}  // namespace Zal::ItemShapes
