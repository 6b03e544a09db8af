// A tower on the map: a challenge of several battles against the computer. The player's progress in it belongs to the
// live event that brought it, or else to the challenge.
#pragma once
#include "core/params/parameter_key.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/battles/pve_challenge_progression.h"
#include "data/records/map/map_object_feature.h"
#include "engine/rendering/mesh_renderer.h"
#include "map/world/objects/focusable_map_object.h"
#include "ui/shell/input_block.h"

namespace Zal {

class PvEMapObjectController : public FocusableMapObject {
 public:
  static constexpr const char* FOCUS_POPUP = "PopupPvEFocus";
  static constexpr const char* BLOCKER_ID = "PVE Map Object Controller";
  static constexpr Key<Engine::Ref<PvEMapObjectController>> CONTROLLER_PARAM = "Controller";

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // When the last battle was, as the player's save knows it.
  Ptr<MapObjectTimeSave> Timer;
  // The tower works from then on. Timer is set before.
  void Setup(const Ptr<IPveChallengeFeature>& feature);

  const Ptr<IPveChallengeData>& Data() const { return _data; }
  const std::string& PveChallengeDataGuid() const { return _challengeGuid; }
  // By which the player's progress is known: that of the live event, or the challenge's own when none brought it.
  std::string ProgressId() const { return EventId().empty() ? _challengeGuid : EventId(); }
  // The player's, a new one before he has begun, and when it begins anew.
  PVEChallengeProgression& ProgressDataSave() const;

  // In seconds of the server's time.
  int64_t CooldownEnd() const { return (Timer ? Timer->LastInteractionTime : 0) + _coolDownSecond; }
  // When there is something new to do here.
  int64_t OpensAt() const {
    return IsChallengeCompleted() ? ProgressDataSave().BeginsAnewAt() : CooldownEnd();
  }
  bool IsCooldownReady() const { return Cooldown::Now() >= CooldownEnd(); }
  bool IsChallengeCompleted() const;
  bool IsChallengeAccessPaid() const;
  bool IsChallengeLost() const;
  bool CanBattle() const {
    return _data && !IsChallengeLost() && IsChallengeAccessPaid() && !IsChallengeCompleted() &&
           IsCooldownReady() && IsInRange();
  }

  void RefreshVisual();
  bool IsLayerActive() const override;

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void RangeChanged() override;
  MapObjectType Type() const override { return MapObjectType::PvEChallenge; }
  void Focus() override;
  void LeaveFocus() override;

 private:
  void FindParts();
  // The crystal, or the challenge's own sign; another one while the player looks closely.
  void ShowSign(bool isFocused);

  void ShowChallenge(bool isCompleted);

  Engine::Ref<Engine::MeshRenderer> _tower, _floatingObject;
  Engine::Ref<Engine::MeshRenderer> _normalVfx, _inProgressVfx;  // before and after the player has begun
  Engine::Ref<AutoRotate> _autoRotate;
  Engine::Ref<Cooldown> _cooldown;
  Ptr<IPveChallengeFeature> _feature;
  Ptr<IPveChallengeData> _data;
  std::string _challengeGuid;
  int64_t _coolDownSecond = 0;
  InputBlock _topBar;  // while the tower is seen closely
};

}  // namespace Zal
