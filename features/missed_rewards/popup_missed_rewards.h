// Shows the player what he was granted while he couldn't see it. The server hears once he has closed it.
#pragma once
#include "commands/rewards/missed_rewards.h"
#include "commands/rewards/reward.h"
#include "core/params/callback.h"
#include "engine/scene/routine.h"
#include "engine/tasks/task.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupMissedRewards : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMissedRewards";
  static constexpr Key<Ptr<MissedRewards>> MISSED_REWARDS = "missed_rewards";
  static constexpr Key<Callback<>> CALLBACK = "callback";  // once it is closed, however

  // Where it comes from: he was granted it, or has bought it in the web.
  enum class Source { Game, Web };
  static constexpr Key<Source> SOURCE = "source";
  static constexpr Key<Reward::Rewards> INCUBATORS = "incubators";  // which he opens afterwards
  static constexpr Key<std::string> BOUGHT = "bought";              // says what he has paid for

  static void OpenPopup(const Engine::Ptr<MissedRewards>& missed, Callback<> whenClosed,
                        Source source = Source::Game, const Reward::Rewards& incubators = {});
  // For a player who has been granted something while he is in the main menu, which asks only when it opens. Without
  // anything new, nothing opens. Ends when he has seen it, and all that it has changed is up to date. With the server's
  // answer comes whenKnown; never when the line breaks before. What he has bought is told, also when it brings nothing to
  // carry, as a membership may.
  static Engine::Task<> OpenForNewOnes(Action whenKnown = nullptr, std::string bought = "");
  // The same as soon as it covers nothing, for what he was granted without doing anything for it, such as when a day ends.
  static Engine::Routine OpenWhenFree();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnDisabled() override;
  void ShowPass(const MissedRewards& missed);
  void ShowRewards(const MissedRewards& missed);

  Ref<Text> _title;
  Ref<Text> _description;
  Ref<Engine::SceneObject> _rewards;
  Ref<Button> _collectButton;
  Action _whenClosed;
};

}  // namespace Zal
