// Leads the player over the trial isles: takes him there and back, opens what waits at a place, and remembers between scenes
// what his last battle or hunt has changed. Who is on an isle when the event ends is led out. There once, and in every scene.
// Main thread only.
#pragma once
#include "commands/isles/isle_messages.h"
#include "core/singleton/component_singleton.h"
#include "creatures/forward.h"
#include "features/isles/isle.h"
#include "map/drone/drone_game_controller_iot.h"

namespace Zal {

class IsleOfTrialManager : public ComponentSingleton<IsleOfTrialManager> {
 public:
  // Isles are open, and his level is high enough for one.
  static bool IsActive();
  // The one on which he is, or goes next.
  Isle Current() const { return Isle::Find(IsHardMode); }
  bool IsHardMode = false;

  // Where there are two isles, he chooses one.
  void Choose();
  // Says so when there is none.
  void Enter();
  // From one isle to the other. Nothing happens when that isn't open.
  void SwitchDifficulty();
  void Leave();
  // He makes a creature stronger, and comes back when he leaves its sheet by the back button: to the team selection of a place,
  // or to the list of creatures.
  void GoToCollection(const Ptr<CreatureStaticData>& species, CharacterSheetSection section,
                      const std::string& node = "") {
    Start(Travel(species, section, node));
  }

  // --- Places
  void OpenNode(const std::string& node);
  // Without the place's popup, if he has a ticket.
  void TryAgain(const std::string& node);
  void StartTeamSelect(const std::string& node);
  // Who has too few darts is offered some.
  void StartHunt(const std::string& node);

  // --- What the last battle or hunt has changed
  struct Outcome {
    std::string Node;
    bool IsWon = false;
    std::vector<std::string> Opened;  // places that are open now
    bool IsRetrying = false;          // he wants to try the place again at once
  };
  // Takes over the new save. A result without one keeps what is there.
  void UpdateProgress(const IOTMatchResult& result);
  void RetryLast();
  // After a lost battle that ended while he was away: brings him to its place.
  void RetryMissed(const IOTMatchResult& result) { Start(ReturnTo(result.IsleGuid, result.IOTNodeGuid)); }
  // Once.
  std::optional<Outcome> TakeOutcome() { return std::exchange(_outcome, std::nullopt); }

 private:
  void OnCreated() override;
  void FollowEvent();
  // The loading screen says to which isle, or from which.
  void ShowWay() const;
  static Engine::Ptr<Parameters> SceneOf(const Isle& isle);
  Engine::Routine Travel(Ptr<CreatureStaticData> species, CharacterSheetSection section, std::string node);
  Engine::Routine Visit(std::string node);
  static void OpenPool(const std::string& node);
  // To the easier or the harder one, whichever this is.
  void TurnTo(const std::string& isle);
  // Once the main menu has shown all that it has for him.
  Engine::Routine ReturnTo(std::string isle, std::string node);
  Engine::Routine Hunt(Ptr<IsleDroneLaunch> launch, std::string node);
  Engine::Routine Report(IOTDroneCompleted_Request end, bool isRetrying);

  std::optional<Outcome> _outcome;
};

}  // namespace Zal
