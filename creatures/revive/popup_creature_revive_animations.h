// Shows how creatures come back, one shortly after the other, and closes by itself.
#pragma once
#include "creatures/revive/creature_revive_card.h"
#include "engine/interface/canvas_group.h"
#include "ui/popups/popup.h"

namespace Zal {

// The cards of creatures that are to be revived: three rows of three.
struct ReviveRows {
  static constexpr size_t MOST = 9;

  static void Arrange(Engine::SceneObject& root);
  // Those beyond the places get no card, and the log says so.
  static std::vector<Ref<CreatureReviveDinoCard>> Fill(Engine::SceneObject& root,
                                                       const std::vector<Ptr<Creature>>& creatures);
};

class PopupCreatureReviveAnimations : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCreatureReviveAnimations";
  static constexpr Key<std::vector<Ptr<Creature>>> CREATURES = "cre";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Engine::Routine PlayAnimations();
  void OnAnimationDone();
  Engine::Routine FadeOut();

  Ref<Engine::SceneObject> _creaturesRoot;
  float _fadeOutDuration = 0.5f;  // in seconds
  std::vector<Ref<CreatureReviveDinoCard>> _dinoCards;
  size_t _finishedAnimationsCount = 0;
};

}  // namespace Zal
