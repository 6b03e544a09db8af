// What somebody tells the player, one dialog after the other: around a mission, in tutorials, or about playing without GPS.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct CampaignDialogAbilityWrapper : Record {
  DataLink<AbilityStaticData> Ability;
  // Localisation keys, and a picture, in place of the ability's own.
  std::string AbilityTitleTextId;
  std::string AbilityDescTextId;
  ImageLink CustomisedIcon;

  bool IsValid() const;

  void Describe(Fields& fields) override;
};

struct CampaignNPCDialogData : Record {
  enum class PrefabType {
    Invalid = -1,
    PlainText,
    MainTextWithCharacter,
    OneAbilityIconWithCharacter,
    TwoAbilityIconWithCharacter,
    ClassWheel,
    OneCreature,
    TwoCreature,
    GpsLessInfo
  };

  std::string TitleTextId;  // localisation keys; the title may be missing
  std::string MainTextId;
  ImageLink CharacterSprite;  // who speaks
  PrefabType prefabType = PrefabType::MainTextWithCharacter;
  std::vector<DataLink<CreatureStaticData>> Creatures;
  std::vector<Ptr<CampaignDialogAbilityWrapper>> AbilityList;

  // It has what its layout shows.
  bool IsValid() const;

  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(CampaignNPCDialogData::PrefabType);

struct NarrativeData : Record {
  std::vector<Ptr<CampaignNPCDialogData>> DialogList;  // in their order

  bool IsValid() const;

  void Describe(Fields& fields) override;
};
using NarrativeDataWrapper = AuthoredObjectWrapper<NarrativeData>;

}  // namespace Zal
