// One thing that the player would get too much of: how much it is, what he has and what he can carry. An incubator has
// a button that shows what is in it.
#pragma once
#include "commands/rewards/overflow_model.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class RewardOverflowItemView : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // The amount of an incubator is said only among others.
  void Show(const Ptr<OverflowModel>& model, bool isListItem);

 private:
  void OnEnabled() override;
  void ShowPicture(const Ptr<OverflowModel>& model);

  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<Engine::Text> _rewardAmount;
  Engine::Ref<Engine::Text> _inventory;
  Engine::Ref<Engine::Button> _infoButton;
  Ptr<RewardData> _incubator;
};

}  // namespace Zal
