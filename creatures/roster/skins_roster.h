// The looks that creatures can wear: those that the player has collected, and those that he can still get.
#pragma once
#include "creatures/cards/creature_card.h"
#include "creatures/figure/nothing_here.h"
#include "data/records/creatures/creature_skin_data.h"
#include "ui/widgets/virtual_canvas_view.h"

namespace Zal {

// One skin. A tap leads to the creature that can wear it, or tells what is missing for that.
class SkinIconController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void Show(const Engine::Ptr<CreatureStaticData>& creature, const Engine::Ptr<CreatureSkinData>& skin);

 private:
  void OnTapped();

  Engine::Ref<CreatureCard> _card;
  Engine::Ref<Engine::Image> _newNotification;
  Engine::Ptr<CreatureStaticData> _creatureData;
  Engine::Ptr<CreatureSkinData> _skinData;
};

class SkinsRosterSectionController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  using Skins = std::vector<Engine::Ptr<CreatureSkinData>>;
  void OnEnabled() override;
  void Reload();
  void ShowCard(int32_t section, int32_t index, VirtualElementView& element);

  Engine::Ref<VirtualCanvasView> _skins;
  Engine::Ref<NothingHere> _nothingHere;
  std::array<Skins, 2> _lists;  // collected, and not
};

}  // namespace Zal
