// Tells which creatures a scent may draw, and how likely each is: the one that comes for sure, and the others.
#pragma once
#include "creatures/cards/creature_card.h"
#include "data/records/map/pheromone_data.h"
#include "engine/scene/template.h"
#include "ui/popups/popup.h"
#include "ui/shell/input_block.h"

namespace Zal {

// Percents, by species; the rarest first.
struct SpawnChances {
  using Chances = std::vector<std::pair<Ptr<CreatureStaticData>, double>>;

  static Chances OfGuaranteed(const PheromoneData& scent);
  static Chances OfOthers(const PheromoneData& scent);
  // "<1%" for what is rarer.
  static std::string ToText(double percent);
};

class PopupScentXRayInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupScentXRayInfo";
  static constexpr Key<Ptr<PheromoneData>> PHEROMONE_DATA = "pheromone_data";

  static void OpenPopup(const Ptr<PheromoneData>& scent);

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  void ShowCards(const Ref<Engine::SceneObject>& list, const SpawnChances::Chances& chances) const;

  Ref<Text> _title;
  Ref<Text> _guaranteedText;
  Ref<Engine::SceneObject> _guaranteedCards;
  Ref<Text> _descriptionText;
  Ref<Engine::SceneObject> _additionalCards;
  Ref<Text> _textExplanationCell;
  Ref<Button> _closeButton;
  Engine::Template<CreatureCard> _rewardDinoCard;
  InputBlock _topBar;
};

}  // namespace Zal
