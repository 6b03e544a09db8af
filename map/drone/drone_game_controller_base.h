// The rules of every game with the drone: what darts bring, and when it is over. What a game is played for is up to the
// classes derived from this.
//
// The result waits for a dart that is still in flight.
#pragma once
#include "data/records/creatures/drone_rarity_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "map/drone/compass_controller.h"
#include "map/drone/drone_controller.h"
#include "map/drone/drone_dino_controller.h"
#include "map/drone/drone_ui_controller.h"

namespace Zal {

class DroneGameControllerBase : public Engine::Component {
 public:
  // Built with the scene.
  void SetParts(DroneController& drone, DroneDinoController& creature, CompassController& compass) {
    _drone = drone;
    _creature = creature;
    _compass = compass;
  }

 protected:
  struct Setting {
    Engine::Ptr<CreatureStaticData> Species;
    DroneUiController::Mode Mode = DroneUiController::Mode::Limited;
    int32_t Darts = 0, PremiumDarts = 0;
    float BatteryLife = 60;  // seconds; members have twice as many
    int32_t BatteryPercent = 100;
    int32_t DnaCap = 25;
    int64_t HighScore = 0;
  };
  struct Hits {
    int32_t Centre = 0, InARow = 0, LongestRow = 0;  // the latter two in the centre
    int32_t Others = 0;                              // on the target, outside its centre
    int32_t Body = 0, Missed = 0;
  };

  void OnEnabled() override;
  void OnFrame() override;

  // How much of it the player has.
  static int32_t Held(SorvelResourceType resource);
  void SetUp(const Setting& setting);
  bool IsUnlimited() const { return _setting.Mode == DroneUiController::Mode::Unlimited; }
  DroneController& Drone() const { return *_drone; }
  DroneUiController& Hud() const { return *_hud; }

  // --- What is recorded of it
  virtual int32_t DartsFired() const { return _drone->GetDartsFired(); }
  // Once it is set up.
  void RecordStart();
  // Those derived add what the game was played for.
  Engine::Ptr<DroneEndEventParameters> DescribeEnd() const;

  // After each dart
  virtual void UpdateObjectives() {}
  virtual bool CountsHighScore() const { return false; }
  // All DNA that there is ends the game.
  virtual bool EndsWithAllDna() const { return true; }
  // Also when there is no DNA.
  virtual bool AlwaysShowsResult() const { return false; }
  // Over. The player has seen the result, unless he left.
  enum class End { Played, Left };
  virtual void OnCompleted(End end) = 0;
  // With the result.
  void EndWhenDartHasLanded();

  Setting _setting;
  Hits _hits;
  int32_t _dna = 0;
  DroneScore _score = DroneScore::Fail;
  int64_t _startTime = 0;    // seconds since 1970
  int64_t _operationId = 0;  // the server knows the game by it

 private:
  void OnTargetHit(float distanceFromCentre);
  void OnDinoHit();
  void OnMissedHit();
  void CollectDna(int32_t amount);
  int32_t LeastDna(bool isHit) const;
  void CheckDarts();
  bool IsDeflected() const;
  std::string DroneId() const;
  void DescribeSpecies(DroneEndEventParameters& record) const;

  void Fail(const char* reason, const char* reasonKey);
  void OnFailureShown();
  void ShowResult();
  void DeactivateElements();
  void OnBackButton();
  void Complete(End end);

  Engine::Ref<DroneController> _drone;
  Engine::Ref<DroneDinoController> _creature;
  Engine::Ref<CompassController> _compass;
  Engine::Ref<DroneUiController> _hud;
  Engine::Ptr<DroneRarityData> _rules;
  bool _isDartInFlight = false, _isResultReady = false, _isOver = false, _isCompleted = false;
  const char* _endReason = nullptr;
  float _activeTime = 0;
  Engine::Listeners _ends;
};

}  // namespace Zal
