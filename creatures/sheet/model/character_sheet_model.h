// The species that the creature's sheet shows, and what the player has of it. Every part of the sheet reads it
// here. It is there while the sheet is open, and filled when EventDelegate::CharacterSheetLoadingEndedEvent is raised.
#pragma once
#include "commands/creatures/creature.h"
#include "core/singleton/component_singleton.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/creatures/recipe.h"
#include "ui/shell/input_block.h"

namespace Zal {

class CharacterSheetModel : public ComponentSingleton<CharacterSheetModel> {
 public:
  void SetData(const Ptr<CreatureStaticData>& species);

  Ptr<Zal::CreatureStaticData> CreatureStaticData;
  Ptr<RarityStaticData> Rarity;
  Ptr<CreatureAttributesData> Attributes;
  bool IsHybrid = false;
  bool IsHybridAvaliable = false;     // an ingredient is there, at the level that the fusion takes
  bool IsCreatureOwned = false;       // the unlocking changes these two
  bool IsCreatureDiscovered = false;  // without being owned
  bool IsCreatureInSanctuary = false;
  Ptr<Zal::Recipe> Recipe;  // of a hybrid; else none
  // While one of the sheet's actions runs.
  InputBlock ActionBlock;
  // While DNA that he is about to convert waits for his confirmation, other taps would lose it: the player is asked whether he
  // gives it up. Answers whether he is.
  bool AskToLeaveConversion() const;

  // The player's, as it is now; none when he doesn't know the species.
  Ptr<Creature> FindCreature() const;

 private:
  void OnEnabled() override;

  bool _isInConversionFlow = false;
};

}  // namespace Zal
