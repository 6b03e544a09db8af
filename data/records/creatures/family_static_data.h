// Families group species that share cameras, sounds and the colour of their blood.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class BloodType { Default, Insect, None };

struct FamilyCharacterSheetData : Record {
  TemplateLink CharacterSheetCamera;
  TemplateLink FusionCamera;
  TemplateLink CharacterSheetNode;  // to which the creature sheet ties the creature

  void Describe(Fields& fields) override;
};
using FamilyCharacterSheetDataWrapper = AuthoredObjectWrapper<FamilyCharacterSheetData>;

struct FamilyStaticData : Record {
  std::string DevName;
  DataLink<FamilyCharacterSheetData> CharacterSheetData;
  DataLink<FamilySfxData> SfxData;
  Zal::BloodType BloodType = Zal::BloodType::Default;

  Ptr<FamilyCharacterSheetData> CharacterSheet() const { return CharacterSheetData.GetOrDefault(); }
  Ptr<FamilySfxData> Sfx() const { return SfxData.GetOrDefault(); }

  void Describe(Fields& fields) override;
};
using FamilyStaticDataWrapper = AuthoredObjectWrapper<FamilyStaticData>;

}  // namespace Zal
