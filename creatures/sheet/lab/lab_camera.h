// An eye of the laboratory, which sees the creature from a little above, in the upper part of the screen, over what the
// sheet says of it. Families of species have eyes that suit their shape (FamilyCharacterSheetData), and others for hybrids,
// which come nearer while DNA is fused.
#pragma once
#include "core/params/parameters.h"
#include "data/framework/asset_identifier.h"
#include "data/records/forward.h"
#include "engine/rendering/camera.h"
#include "engine/scene/routine.h"

namespace Zal {

class LabCamera : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // That of the species' family; none when the usual one will do.
  static std::optional<AssetIdentifier> For(const CreatureStaticData& species);

  Engine::Camera& Eye() const { return *_camera; }

  float Elevation = 9;  // degrees above the creature
  bool TakesPartInFusion = false;

 private:
  void OnEnabled() override;
  // From a share of its distance.
  void Aim(float share);
  Engine::Routine WatchFusion(bool isSucceeded);

  Engine::Ref<Engine::Camera> _camera;
};

}  // namespace Zal
