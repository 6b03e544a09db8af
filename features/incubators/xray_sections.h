// The parts of an incubator's x-ray. A section lists things as cards; the one about creatures has a row for each rarity.
#pragma once
#include "data/records/resources/reward_incubator_v2_data.h"
#include "engine/interface/text.h"
#include "engine/scene/component.h"

namespace Zal {

// The creatures of one rarity, and how much of their DNA there is at least.
class RarityCell : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void Initialize(const GeneratorItemBase& item, int32_t minimum);

 private:
  Engine::Ref<Engine::Text> _rarityTitle;
  Engine::Ref<Engine::SceneObject> _grid;
};

class IncubatorXRayCell : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // Each hides the section when there is nothing to tell.
  void InitializeGuaranteedCell(const RewardIncubatorV2Data& incubator);
  void InitializeContentBreakdownCell(const RewardIncubatorV2Data& incubator);
  void InitializePossibleBonusCell(const RewardIncubatorV2Data& incubator);

 private:
  // What it is about, and how many different things it brings.
  void Say(std::string_view title, std::string_view description, int32_t least, int32_t most);
  void AddRow(const GeneratorItemBase& item, int32_t minimum);

  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Text> _description;
  Engine::Ref<Engine::Text> _totalDescription;
  Engine::Ref<Engine::SceneObject> _cards;
  Engine::Ref<Engine::SceneObject> _rows;
};

}  // namespace Zal
