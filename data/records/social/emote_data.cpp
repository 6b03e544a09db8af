/*
 * Reads emotes and the tray that offers them, and lets TypeEmote decide what makes an emote valid:
 * a text needs its key, an image its texture and measures. Names for tracking and for developers
 * are derived from the same fields.
 */
#include "data/records/social/emote_data.h"

namespace Zal {

EnumerationNames NamesOf(TypeEmote) {
  // The order has to follow the enum: Image, then Text.
  static constexpr auto NAMES = NumberedNames("i", "t");
  return NAMES;
}

EmoteData::EmoteData() {
  HideForRelease = true;
  Type = GetCollectibleType();
}

void EmoteData::Describe(Fields& fields) {
  fields("msn", MessageName);
  fields("msc", MessageCategory);
  fields("meco", EmoteColorOverride);
  fields("si", SpriteIndex);
  fields("t", Texture);
  fields("r", Rows);
  fields("c", Columns);
  fields("rh", RowHeight);
  fields("ch", ColumnWidth);
  fields("fc", FrameCount);
  fields("esfx", EmoteSfx);
  fields("tem", TypeEmote);
  fields("ibse", IsBattleStartEmote);
  fields("ibee", IsBattleEndEmote);
  fields("lkn", LocalizedKeyName);
  fields("lkno", LocalizedKeyNameOverride);
  fields("ts", TimeScale);
  CollectibleTypeData::Describe(fields);
}

void EmoteTrayData::Describe(Fields& fields) {
  fields("edms", EmoteSlots);
  fields("edtms", EmoteTextSlots);
}

bool EmoteData::IsValid() const {
  if (TypeEmote == Zal::TypeEmote::Text) return IsEmoteTextValid();
  // A type that is neither Text nor Image is invalid.
  return TypeEmote == Zal::TypeEmote::Image && IsEmoteImageValid();
}

bool EmoteData::IsEmoteImageValid() const {
  return Rows != 0 && Columns != 0 && RowHeight != 0 && ColumnWidth != 0 && FrameCount != 0 &&
         !Texture.IsEmpty();
}

std::string EmoteData::GetTrackingTheme() const {
  // "Dino_Roar" gives "Dino". Without an underscore find returns npos, and substr keeps the whole
  // name.
  return DevName.empty() ? MessageName : DevName.substr(0, DevName.find('_'));
}

std::string EmoteData::GetDevName() const {
  if (!DevName.empty()) return DevName;
  const char* const kind = TypeEmote == Zal::TypeEmote::Text ? "Text" : "Image";
  // For a text with the message "Hello" and the category "Greet", the name ends in
  // "_Hello_Greet_Text".
  return std::string(GetCollectibleType()) + "_" + MessageName + "_" + MessageCategory + "_" + kind;
}

}  // namespace Zal
