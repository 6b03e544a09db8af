// Lets the players of a raid give the battle up together. The button at the top asks whether this one means it; then all of
// them vote. Who began a vote in vain can't begin another for a while.
#pragma once
#include "ui/battle/raid/vote_banner_controller.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class RaidVoteController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  void Submit(bool isFor);
  // None: there is no vote.
  void OnVote(const Ptr<VoteData>& vote);
  void EndBanner();
  void HideQuestion();
  void ShowSurrenderButton();

  Engine::Ref<Engine::Button> _surrenderButton;
  Engine::Ref<Engine::Image> _confirmation;  // with the question and its two buttons
  Engine::Ref<Engine::Text> _question;
  Engine::Ref<Engine::Button> _startVoteButton, _cancelVoteButton;
  Engine::Ref<VoteBannerController> _voteBanner;
  float _cooldown = 0;  // seconds
  OpenPanel _open;      // while he is asked
};

}  // namespace Zal
