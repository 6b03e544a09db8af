/*
 * Binds upsell offers, and the lists that hold them, to short keys. An offer has two forms: the
 * authored record holds links and a colour in fractions, the raw one the links' guids and a colour
 * in whole numbers. Both use the same eight keys, so a key changed in one has to change in the
 * other to keep them alike. The constructor leads from the authored form to the raw one, and
 * GetTintColor gives the colour back in fractions.
 */
#include "data/records/store/conditional_upsell_data.h"

#include "data/framework/data_constants.h"

namespace Zal {

void ConditionalUpsellData::Describe(Fields& fields) {
  fields("l", MinimalLevel);
  fields("t", UpsellType);
  fields("sid", StoreItemData);
  fields("oii", OfferItemImage);
  fields("oibi", OfferItemBackgroundImage);
  fields("c", TintColor);
  fields("od", OfferDescription);
  fields("ov", OfferValue);
}

void ConditionalUpsellDataListContainer::Describe(Fields& fields) {
  fields("cudal", ConditionalUpsellDataList);
}

void ConditionalUpsellOfferDB::Describe(Fields& fields) {
  fields("bacuod", BattleArenaConditionalUpsellOfferData);
  fields("plucuod", PlayerLevelUpConditionalUpsellOfferData);
}

void ConditionalUpsellRawData::ServerColour::Describe(Fields& fields) {
  fields("r", R);
  fields("g", G);
  fields("b", B);
  fields("a", A);
}

void ConditionalUpsellRawData::Describe(Fields& fields) {
  // Each field is marked optional here, unlike in the authored record. One that stays unset keeps
  // the struct's default, such as level 0.
  fields("l", MinimalLevel, Engine::Optional{});
  fields("t", UpsellType, Engine::Optional{});
  fields("sid", StoreItemDataGuid, Engine::Optional{});
  fields("oii", OfferItemImageGuid, Engine::Optional{});
  fields("oibi", OfferItemBackgroundImageGuid, Engine::Optional{});
  fields("c", Tint, Engine::Optional{});
  fields("od", OfferDescription, Engine::Optional{});
  fields("ov", OfferValue, Engine::Optional{});
}

// Only the guids are taken, so no link is followed and a dead one passes unnoticed.
ConditionalUpsellRawData::ConditionalUpsellRawData(const ConditionalUpsellData& data)
    : MinimalLevel(data.MinimalLevel),
      UpsellType(data.UpsellType),
      StoreItemDataGuid(data.StoreItemData.Guid),
      OfferItemImageGuid(data.OfferItemImage.Guid),
      OfferItemBackgroundImageGuid(data.OfferItemBackgroundImage.Guid),
      OfferDescription(data.OfferDescription),
      OfferValue(data.OfferValue) {
  const Colour& tint = data.TintColor;
  Tint = {DataConstants::ToLong(tint.R), DataConstants::ToLong(tint.G), DataConstants::ToLong(tint.B),
          DataConstants::ToLong(tint.A)};
}

Colour ConditionalUpsellRawData::GetTintColor() const {
  return {DataConstants::FromLong(Tint.R), DataConstants::FromLong(Tint.G), DataConstants::FromLong(Tint.B),
          DataConstants::FromLong(Tint.A)};
}

}  // namespace Zal
