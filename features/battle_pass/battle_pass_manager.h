// Knows the season of the battle pass that the player takes part in, and keeps its badges. Main thread only.
//
//   if (const auto season = BattlePassManager::Season()) _title->SetText(Localize(season->SeasonNameLoc));
#pragma once
#include "commands/battle_pass/battle_pass_save.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class Timer;

// Where the player was when he last read what the paid track costs. The last one is the web.
enum class PassPurchaseSource : int32_t { None, BattlePassUI, ExpeditionDroneUpsell, Xsolla };
EnumerationNames NamesOf(PassPurchaseSource);

class BattlePassManager : public ComponentSingleton<BattlePassManager> {
 public:
  // None between two seasons, for players who don't have the pass yet, and, once points no longer count, for who has reached
  // nothing: his pass opens with the next season.
  static Ptr<BattlePassEvent> Season();
  // Points count, and steps are sold. Neither is so in the grace period, in which what was reached can still be collected, and
  // a pass bought for it.
  static bool IsGainingExperience();
  // After the season, who has the premium pass has all that the grand one would bring of it.
  static bool HasPassToBuy();
  // How long the season lasts or, when it is over, how long its rewards can be collected. The timer tells when that is over.
  static void CountDown(Timer& timer, const BattlePassEvent& season);
  // Once the present season has given way to another one, or to none.
  static void WhenSeasonEnds(Engine::Listeners& listeners, std::function<void()> call);
  static BattlePassSave& Save();
  // What the server has told takes the place of what the player has: EventDelegate::OnBattlePassSaveUpdatedEvent. An answer
  // without a save changes nothing.
  static void Replace(const std::optional<BattlePassSave>& save);

  // Tells that the season has begun, ends soon or is over: once, and of its end again after some days. Answers whether it shows
  // something.
  static bool TellOfSeason();
  // The same after a while on the map: nobody is greeted with what is sold.
  void TellOfSeasonOnMap() { Start(WaitAndTellOfSeason()); }
  // If there is news of the season, he reads that instead, and can go on from there.
  static void OpenPass();
  static PassPurchaseSource& PurchaseSource();
  // He has looked at what the paid track costs: for some days, no badge asks him to.
  static void OnInvitationSeen();
  static void ForgetInvitation();

 private:
  void OnEnabled() override;
  void OnDisabled() override { _isTelling = false; }
  static void RefreshBadges();
  static void ShowInvitation();
  static Engine::Routine ChangeSeason();
  static Engine::Routine WaitAndTellOfSeason();
  void OnExperienceGained();
  // Once all rewards have been seen.
  Engine::Routine TellProgress();
  Engine::Routine ShowArrival();

  bool _isTelling = false, _hasGainedMore = false;
};

}  // namespace Zal
