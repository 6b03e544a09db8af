// What the player sees over the drone's view: his aim, darts, battery and DNA, what each dart brought, hints, and how
// the game ended. It also takes his finger.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/pointer_trigger.h"
#include "engine/interface/slider.h"
#include "map/drone/aim_ring.h"
#include "map/drone/battery_controller.h"
#include "map/drone/drone_controller.h"
#include "map/drone/drone_result_panel.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class DroneUiController : public Engine::Component {
 public:
  static constexpr const char* SCENE = "DroneUi";
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  BatteryController& Battery() const { return *_battery; }
  Engine::Ref<Engine::SceneObject> CompassArrow() const { return _compassArrow->Owner(); }
  bool IsBackButtonAvailable() const { return _backButton->Owner().IsActive(); }
  // It isn't while the arrow shows the way to it.
  bool IsCreatureInSight() const { return _lostFor < 0; }
  void HideBackButton() { _backButton->Owner().SetActive(false); }

  // --- The game's numbers
  enum class Mode { Limited, Unlimited };
  void Begin(const Engine::Ptr<CreatureStaticData>& species, const Engine::Ref<DroneController>& drone,
             Mode mode, float chargeSeconds);
  // Counts up to it.
  void SetDna(int32_t dna, int32_t cap);
  void SetHighScore(int64_t highScore);
  // As many as the drone has left.
  void ShowDarts();

  // What a dart brought; EventDelegate::DroneHitAnimationComplete follows.
  void ShowDnaGained(int32_t amount, bool isCritical, int32_t hitsInARow);
  // Only where it ends a row of direct hits.
  void ShowMiss();

  // --- The end. EventDelegate::ResultAnimationCompleted follows, or EndGameAnimationCompleted.
  virtual void ShowResult(int32_t dna, int32_t cap, bool countsHighScore);
  void ShowFailure(const std::string& reasonKey);

 protected:
  // Takes away what the player aims and fires with, and a result that is shown.
  void EndHud();
  // The shortest row of direct hits whose end is told; 0 where rows don't matter.
  virtual int32_t LeastRow() const { return 2; }
  virtual bool CountsDna() const { return true; }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

  void CountDna(float seconds);
  void Charge(float seconds);
  void StopCharging();
  bool IsHeldBack() const;
  // A hint shows after some seconds, unless another one comes first.
  void ShowTip(const char* key, float delay);
  void UpdateTips(float seconds);
  std::string DescribeHit(int32_t amount, bool isCritical, int32_t hitsInARow) const;
  bool EndsRow(int32_t hitsInARow) const;
  void UpdateHit(float seconds);
  void UpdateEdges();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _touchZone, _leftEdge, _rightEdge, _nearEdge, _farEdge;
  Engine::Ref<Engine::PointerTrigger> _touch;
  Engine::Ref<AimRing> _aim;
  Engine::Ref<WayArrow> _compassArrow;
  Engine::Ref<Engine::Text> _creatureName, _dnaCount, _dartCount, _highScore, _hit, _hitDetail, _tip;
  Engine::Ref<Engine::Slider> _dnaBar;
  Engine::Ref<BatteryController> _battery;
  Engine::Ref<Engine::Button> _dartSwitch;  // to the other kind of darts
  Engine::Ref<Engine::Button> _backButton;
  Engine::Ref<DroneResultPanel> _result;

  Engine::Ptr<CreatureStaticData> _species;
  Engine::Ref<DroneController> _drone;
  Mode _mode = Mode::Limited;
  int64_t _highScoreAtStart = 0;
  int32_t _dna = 0, _dnaCap = 0;
  float _shownDna = 0;
  float _chargeSeconds = 0.5f, _charge = 0;
  bool _isCharging = false;
  float _hitAge = -1;  // -1: none is shown
  int32_t _row = 0;    // of direct hits, as last shown
  std::string _tipKey, _tipBeforeLoss;
  float _tipDelay = 0, _lostFor = -1;  // seconds
  float _endIn = 0;
  void (*_whenEnded)() = nullptr;
};

}  // namespace Zal
