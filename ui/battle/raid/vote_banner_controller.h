// A vote that runs among the players of a raid: who began it, with his badge, a mark for each vote, the time that is
// left, and what came of it. Who hasn't voted yet finds the two answers here.
#pragma once
#include "commands/map/votes.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class VoteBannerController : public Engine::Component {
 public:
  static constexpr int32_t MOST_VOTERS = 4;
  static constexpr Engine::Vector2 SIZE{850, 330};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // As the server last told it.
  void Show(const VoteData& vote);
  void HideVoteButtons();
  // Without a majority, the banner stays for a moment.
  bool IsOver() const { return _secondsAfterFailure > DURATION_BEFORE_DESTROY; }
  int64_t FirstVoter() const { return _firstVoter; }
  // For the next vote.
  void Clear();

  Engine::Ref<Engine::Button> ButtonVoteYes, ButtonVoteNo;

 private:
  static constexpr float DURATION_BEFORE_DESTROY = 3;  // seconds

  void OnFrame() override;

  bool HasVoted() const;
  void ShowPlayer(int64_t accountId);
  void ShowQuestion();
  void ShowEndVote();

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<PreviewImageLoader> _playerImage;
  Engine::Ref<Engine::Text> _bannerTitle, _bannerDesc, _playerName, _timer;
  std::vector<Engine::Ref<Engine::GradientImage>> _marks;
  VoteData _vote;
  std::vector<int64_t> _voters;  // in the order in which this client has heard of their votes
  int64_t _firstVoter = 0;
  int32_t _yesCount = 0;
  bool _hasEnded = false;
  float _secondsAfterFailure = 0;
};

}  // namespace Zal
