// What the player sees of a whole enclosure: a card for each of its places, and the ways to the other enclosures.
#pragma once
#include "engine/interface/scroll_view.h"
#include "engine/scene/template.h"
#include "features/sanctuaries/interface/enclosure_card_controller.h"
#include "features/sanctuaries/scene/sanctuary_scene_controller.h"

namespace Zal {

class SanctuaryEnclosureViewController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // In their order. The same world may hold several.
  void AddEnclosure(SanctuarySceneController& scene) { _enclosureScene.emplace_back(scene); }
  void ActiveCurrentEncoloser();
  void Refresh();

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void Turn(int32_t by);
  void MakeCards(int32_t count);

  Engine::Ref<Engine::GradientImage> _ground;  // invisible: the parts have no plate
  Engine::Ref<Engine::Button> _previousButton, _nextButton;
  Engine::Ref<Engine::Text> _enclosureTextDesc;
  Engine::Ref<Engine::ScrollView> _grid;
  Engine::Template<EnclosureCardController> _cardTemplate;

  Engine::Ref<Engine::SceneObject> _row;  // of the cards, which is dragged when they need more room
  std::vector<Engine::Ref<EnclosureCardController>> _cards;
  std::vector<Engine::Ref<SanctuarySceneController>> _enclosureScene;
  int32_t _activeEncolosureSceneIndex = 0;
  SanctuarySave::Dinos _dinos;  // those of the cards; none for an empty place
};

}  // namespace Zal
