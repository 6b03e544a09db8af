// A supply drop on the map. The player looks at it closely, swipes it open, gets what it holds, and waits until it can
// be opened again.
#pragma once
#include "core/params/parameter_key.h"
#include "data/records/map/map_object_feature.h"
#include "engine/rendering/mesh_renderer.h"
#include "map/world/objects/focusable_map_object.h"
#include "map/world/objects/map_object_opened.h"

namespace Zal {

class SDController : public FocusableMapObject {
 public:
  static constexpr const char* FOCUS_POPUP = "PopupSupplyDropFocusView";
  static constexpr Key<Engine::Ref<SDController>> SUPPLY_DROP_CONTROLLER_PARAM = "SupplyDropController";

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // When it was opened last, as the player's save knows it.
  Ptr<MapObjectTimeSave> SupplyDrop;
  // The supply drop works from then on. SupplyDrop is set before.
  void SetupData(const Ptr<IDefaultSDFeature>& feature);
  const Ptr<IDefaultSDFeature>& GetSupplyDropData() const { return _supplyDropData; }
  bool IsChest() const;
  std::string SupplyDropType() const { return _supplyDropData ? _supplyDropData->GetSupplyDropType() : ""; }

  int64_t CoolDownSecond() const;
  // When it can be opened again, in seconds of the server's time.
  int64_t CooldownEnd() const;
  bool IsReady() const { return Cooldown::Now() >= CooldownEnd(); }

  // What reports say of the video for which it can be opened once more.
  bool HasVideo = false, IsVideoWatched = false;

  // Has the server open it. Nothing else can be done until the answer.
  void CollectSupplyDrop();
  // Asks the server to let the player open it once more at once.
  void SetupExtraSpin();
  // Opens the box of its close-up, as a swipe does.
  void SpinBox() const;

  bool IsLayerActive() const override;

 protected:
  void OnCreated() override;
  void RangeChanged() override;
  MapObjectType Type() const override { return MapObjectType::SupplyDrop; }
  void Focus() override;
  void LeaveFocus() override;

 private:
  void FindParts();
  void ShowRange();
  Engine::Routine Open();
  static void SayWhyClosed(const std::string& result);
  MapObjectOpenEventParameters DescribeOpening(Reward::Rewards rewards) const;
  void ReportOpened(const MapObjectOpenEventParameters& opened) const;
  Engine::Routine AskForExtraSpin();
  void RestartCooldown();
  void UpdateCooldownVisual();

  Engine::Ref<Engine::MeshRenderer> _box, _goInRange, _goNotReadyInRange;
  Engine::Ref<AutoRotate> _autoRotate;
  Engine::Ref<Cooldown> _cooldown;
  Ptr<IDefaultSDFeature> _supplyDropData;
};

}  // namespace Zal
