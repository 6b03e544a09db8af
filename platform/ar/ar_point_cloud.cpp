#include "platform/ar/ar_point_cloud.h"

#include <algorithm>

#include "engine/rendering/mesh_builder.h"
#include "engine/scene/world.h"
#include "platform/ar/ar_setup.h"

namespace Zal {

using Engine::Vector3;

void ArPointCloud::Describe(Engine::Fields& fields) {
  fields("_particles", _particles, Engine::OnSameObject{});
  fields("ParticleSize", ParticleSize);
}

void ArPointCloud::ArrangeTemplate() { _particles->Material().SetFloat("_GivesLight", 1); }

void ArPointCloud::StopPointCloud() {
  _isRunning = false;
  _particles->Mesh = nullptr;
}

std::optional<Vector3> ArPointCloud::GetPointCloseToScreenCenter() const {
  const ArSetup& setup = ArSetup::Instance();
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!camera || !setup.Service()) return std::nullopt;
  std::optional<Vector3> nearest;
  float least = std::numeric_limits<float>::infinity();
  for (const Vector3& point : setup.Service()->Points()) {
    const Vector3 seen = camera->WorldToView(point);
    const float distance = std::hypot(seen.X - 0.5f, seen.Y - 0.5f);
    if (seen.Z > 0 && distance < least) {
      least = distance;
      nearest = point;
    }
  }
  return nearest;
}

bool ArPointCloud::IsKnown(Vector3 place) {
  constexpr float AROUND = 0.6f;
  const ArService* const service = ArSetup::Instance().Service();
  return service && std::ranges::any_of(service->Points(), [place](const Vector3& point) {
           return (point - place).Length() < AROUND;
         });
}

void ArPointCloud::OnFrame() {
  const ArSetup& setup = ArSetup::Instance();
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!_isRunning || !camera || !setup.IsConnected()) return;
  Engine::MeshBuilder builder;
  for (const Vector3& point : setup.Service()->Points()) {
    const Vector3 seen = camera->WorldToView(point);
    if (seen.Z <= 0 || seen.X < 0 || seen.X > 1 || seen.Y < 0 || seen.Y > 1) continue;
    const Vector3 right = camera->Owner().Right() * (seen.Z * ParticleSize),
                  up = camera->Owner().Up() * (seen.Z * ParticleSize);
    builder.AddPlate({point - right, point + up, point + right, point - up}, Engine::Colour());
  }
  _particles->Mesh = builder.Build("Points");
}

}  // namespace Zal
