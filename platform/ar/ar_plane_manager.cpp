#include "platform/ar/ar_plane_manager.h"

#include <algorithm>

#include "engine/rendering/mesh_builder.h"
#include "platform/ar/ar_setup.h"

namespace Zal {

using Engine::Vector3;

void ArPlaneManager::Describe(Engine::Fields& fields) { fields("_sheets", _sheets, Engine::OnSameObject{}); }

void ArPlaneManager::ArrangeTemplate() { _sheets->Material().SetFloat("_GivesLight", 1); }

std::vector<ArPlane> ArPlaneManager::Planes() {
  const ArService* const service = ArSetup::Instance().Service();
  return service ? service->Planes() : std::vector<ArPlane>();
}

std::optional<ArPlane> ArPlaneManager::FindLowestPlane() {
  const std::vector<ArPlane> planes = Planes();
  const auto lowest =
      std::ranges::min_element(planes, {}, [](const ArPlane& plane) { return plane.Position.Y; });
  return lowest == planes.end() ? std::nullopt : std::optional(*lowest);
}

void ArPlaneManager::OnFrame() {
  if (!IsPlanesVisible) return void(_sheets->Mesh = nullptr);
  constexpr float ABOVE = 0.01f;
  Engine::MeshBuilder builder;
  for (const auto& [middle, bounds] : Planes()) {
    const Vector3 side(bounds.X / 2, 0, 0), ahead(0, 0, bounds.Y / 2), place = middle + Vector3(0, ABOVE, 0);
    builder.AddPlate({place - side - ahead, place - side + ahead, place + side + ahead, place + side - ahead},
                     Engine::Hex(0x7CF2C8, 0.3f));
  }
  _sheets->Mesh = builder.Build("Planes");
}

}  // namespace Zal
