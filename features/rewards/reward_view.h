// Shows one reward: its picture in a light of its own, its name, how much it is, and what the player should know about
// it. Creatures are there alive.
#pragma once
#include "creatures/figure/figure_view.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "features/rewards/reward_ledger.h"
#include "fx/interface/confetti.h"
#include "fx/interface/light_rays.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/texts/message_button.h"

namespace Zal {

// What he leaves behind doesn't come.
int64_t AmountThatComes(const Reward& reward, RewardOrigin origin);
// What becomes of that for which there is no room.
const char* WarningFor(const Reward& reward, RewardOrigin origin);

class RewardView : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetRewardData(const Reward& reward, RewardOrigin origin);
  // Grows in. Rare things turn on the way, the rarer the longer, unless `isHurried` says that the player
  // doesn't want to wait.
  Engine::Routine Appear(std::function<bool()> isHurried);
  // The DNA bar follows what the player has of the species.
  Engine::Routine CountDna(int64_t from, int64_t to, std::function<bool()> isHurried);
  // What is closed trembles until it bursts.
  Engine::Routine Open();
  // Rare things are greeted with confetti.
  void Cheer();
  const Engine::Colour& Light() const { return _light->Colour; }
  // What is to be behind it, on the whole screen: the colour of its rarity, when it has one.
  Engine::Colour Ground = Engine::Hex(0x2C5684);
  // The player has met this creature for the first time, and can create it.
  void Celebrate();
  // The picture flies to a point of the screen and is gone.
  Engine::Routine FlyTo(Engine::Vector3 target);

 private:
  void OnFrame() override;
  void ShineIn(const Engine::Colour& colour);
  void ShowResource(const ResourceReward& reward, int64_t amount);
  void ShowDna(const RewardDna& reward, int64_t amount);
  void ShowCollectible(const RewardCollectible& reward);
  void ShowIncubator(const RewardIncubator& reward);
  void ShowExperience(const RewardBattlePassXp& reward);
  void ShowFigure(const AssetIdentifier& model);
  void ShowDnaBar(int64_t amount, int64_t needed);

  Engine::Ref<LightRays> _light;
  Engine::Ref<Confetti> _confetti;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Text> _rarity;
  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<FigureView> _figure;
  Engine::Ref<Engine::Text> _quantity;
  Engine::Ref<Engine::Slider> _dnaBar;
  Engine::Ref<Engine::Text> _dnaProgress;
  Engine::Ref<RewardWarningBanner> _warning;
  Engine::Ptr<Creature> _creature;  // the player's, when DNA of it is shown
  int32_t _turns = 0;
  float _trembling = 0;  // from 0 to 1
};

}  // namespace Zal
