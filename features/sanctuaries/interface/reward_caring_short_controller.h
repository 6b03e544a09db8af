// What care has brought, as a small card that flies to where it counts, and is gone. They don't follow the player out of
// the creature's view.
#pragma once
#include <functional>

#include "creatures/sheet/bookmarks.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class RewardCaringShortController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Whose DNA it is, with the player's bookmark.
  void ShowCreature(const Ptr<CreatureStaticData>& species);
  // Both on the screen.
  void Fly(const std::string& text, Engine::Vector3 from, Engine::Vector3 to,
           std::function<void()> whenThere);

 private:
  void OnEnabled() override;
  void OnFrame() override;

  Engine::Ref<Engine::GradientImage> _card;
  Engine::Ref<PreviewImageLoader> _creature;
  Engine::Ref<BookmarkVisualManager> _bookmark;
  Engine::Ref<Engine::Text> _rewardAmountText;
  Engine::Vector3 _startPosition, _targetPosition;
  float _time = 0;
  std::function<void()> _whenThere;
};

}  // namespace Zal
