#include "map/world/objects/supply_drop_models.h"

#include "engine/rendering/mesh_builder.h"

namespace Zal::SupplyDropModels {

using Engine::Hex;

Engine::Ptr<Engine::Mesh> Box() {
  Engine::MeshBuilder builder;
  constexpr float HALF = 5;
  const auto outline = [](float half, float height) {
    return std::vector<Engine::Vector3>{
        {-half, height, -half}, {half, height, -half}, {half, height, half}, {-half, height, half}};
  };
  builder.AddBlock(outline(HALF, 6), 9, Hex(0xF7A838), Hex(0xFFD86B));
  builder.AddBlock(outline(HALF * 1.08f, 9.6f), 1.8f, Hex(0xFFFFFF), Hex(0xFFF3CF));
  builder.AddBall({0, 16.5f, 0}, {1.8f, 1.8f, 1.8f}, {Hex(0xFFFFFF), Hex(0xFFC94A)});
  builder.AddDisc({0, 0.5f, 0}, 7, Hex(0x10202C, 0.5f), Hex(0x10202C, 0));
  return builder.Build("Supply drop");
}

Engine::Ptr<Engine::Mesh> Ring() {
  Engine::MeshBuilder builder;
  builder.AddDisc({0, 0.7f, 0}, 11, Hex(0xFFE08A, 0), Hex(0xFFC23C, 0.8f), 40);
  return builder.Build("Ring");
}

Engine::Ptr<Engine::Mesh> Den() {
  Engine::MeshBuilder builder;
  builder.AddBall({0, 2, 0}, {9, 7, 9}, {Hex(0x6E8F58), Hex(0x4C5A48)});
  builder.AddBall({6, 1, 4}, {5, 4, 5}, {Hex(0x9AA39B), Hex(0x5E6764)});
  builder.AddBall({-6, 1, 3}, {4, 3, 4}, {Hex(0x8A948C), Hex(0x5E6764)});
  builder.AddBall({0, 2.5f, -6.5f}, {3.4f, 3.6f, 3}, Hex(0x1E2A26));
  return builder.Build("Den");
}

Engine::Ptr<Engine::Mesh> Pointer() {
  Engine::MeshBuilder builder;
  builder.AddCone({0, 48, 0}, {0, 14, 0}, 17, Hex(0xE8543F), 10);
  builder.AddBall({0, 52, 0}, {19, 19, 19}, {Hex(0xF7836F), Hex(0xE8543F)});
  builder.AddBall({0, 52, 12}, {9, 9, 9}, Hex(0xFFFFFF));
  return builder.Build("Pointer");
}

void ShowReady(Engine::MeshRenderer& box, bool isReady) {
  box.Material().SetColour(Engine::Material::MAIN_COLOUR, isReady ? Engine::Colour() : Hex(0x8A97A6));
}

}  // namespace Zal::SupplyDropModels
