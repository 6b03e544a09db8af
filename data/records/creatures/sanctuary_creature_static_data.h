// How a species lives in a sanctuary: its models, its props and the care that it likes.
#pragma once
#include "data/records/creatures/caring_preference_config.h"

namespace Zal {

struct SanctuaryCreatureStaticData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_SANC_CREATURES";

  TemplateLink Asset;
  TemplateLink AssetTracker;
  std::vector<TemplateLink> AssetVfxList;  // not in use
  bool IsSanctuaryReady = false;
  bool CanBeAddedByPlayer = true;
  bool IsDPGCreature = true;
  int32_t LevelInteraction = 1;  // the player level that it takes to interact with the creature
  TemplateLink PropEat01;
  TemplateLink PropEat02;
  TemplateLink PropPlay01;
  TemplateLink PropPlay02;
  Ptr<CaringPreferenceRowEntryData> CaringPreference;

  // The model, or the packaged one that stands in for a missing one.
  AssetIdentifier SanctuaryTemplate() const;
  std::optional<AssetIdentifier> GetVfxTemplate(int32_t index) const;
  bool IsPlayerLevelHighEnoughToInteract() const;
  // None when the creature likes all kinds alike.
  std::vector<CaringType> GetHighestCaringPreference() const;

  void Describe(Fields& fields) override;
};
using SanctuaryCreatureWrapper = AuthoredObjectWrapper<SanctuaryCreatureStaticData>;

}  // namespace Zal
