// The player's creatures that have come home from sanctuaries, with the DNA that they bring. He collects them all at once.
#pragma once
#include "commands/sanctuaries/sanctuary_object.h"
#include "creatures/cards/creature_card.h"
#include "engine/scene/template.h"
#include "ui/popups/popup.h"

namespace Zal {

// One of them, with its name.
class SanctuaryReturningCreatureCardController : public Engine::Component {
 public:
  static constexpr float HEIGHT = CreatureCard::HEIGHT + 50;
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Init(const SanctuaryDinoObject& returningCreature, const CreatureStaticData& species);

 private:
  Ref<CreatureCard> _dinoPreview;
  Ref<Text> _dinoName;
};

class PopupSanctuaryReturningCreatures : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupSanctuaryReturningCreatures";
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void ClosePopup() override;

 protected:
  void OnEnabled() override;

 private:
  void OnFirstFrame() override;
  Engine::Routine CollectAll();

  Ref<Text> _title;
  Ref<Engine::SceneObject> _grid;
  Ref<Button> _collectAllButton, _closeButton;
  Engine::Template<SanctuaryReturningCreatureCardController> _creaturePreview;
};

}  // namespace Zal
