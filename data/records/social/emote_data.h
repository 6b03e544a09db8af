// What players say to each other in battle: an animated image or a short text, with a sound.
#pragma once
#include "data/records/resources/collectible_type_data.h"

namespace Zal {

enum class TypeEmote : int32_t { Image, Text };
EnumerationNames NamesOf(TypeEmote);

struct EmoteData : CollectibleTypeData {
  std::string MessageName;
  std::string MessageCategory;
  Colour EmoteColorOverride{0, 0, 0, 0};  // of the background
  int32_t SpriteIndex = 0;                // the frame that is shown where it stands still
  ImageLink Texture;                      // the frames of an image, in rows and columns
  int32_t Rows = 0;
  int32_t Columns = 0;
  int32_t RowHeight = 0;  // in pixels
  int32_t ColumnWidth = 0;
  int32_t FrameCount = 0;
  SoundLink EmoteSfx;
  Zal::TypeEmote TypeEmote = Zal::TypeEmote::Image;
  bool IsBattleStartEmote = false;
  bool IsBattleEndEmote = false;
  std::string LocalizedKeyName = "IDS_PLACEHOLDER";  // the text
  std::string LocalizedKeyNameOverride;              // replaces it when messages are shown
  float TimeScale = 1;

  EmoteData();
  static std::string_view GetCollectibleType() { return CollectibleParameters::CollectibleTypeEmote; }

  bool IsValid() const;
  bool IsEmoteImageValid() const;
  bool IsEmoteTextValid() const { return !LocalizedKeyName.empty(); }
  // The beginning of the developer's name.
  std::string GetTrackingTheme() const;

  std::string GetDevName() const override;
  std::string GetTrackingCollectibleType() const override { return "Emote"; }
  std::string GetTrackingCollectibleCategory() const override { return MessageCategory; }
  std::optional<AssetIdentifier> GetRewardIconAssetId() const override { return Texture.GetNoWarning(); }
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override {
    return Texture.GetNoWarning();
  }

  void Describe(Fields& fields) override;
};
using EmoteDataWrapper = AuthoredObjectWrapper<EmoteData>;

// The pictures for the chat of a raid's lobby, and the texts that the tray offers in battle, in their order.
struct EmoteTrayData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_EMOTE_TRAY";

  std::vector<DataLink<EmoteData>> EmoteSlots;
  std::vector<DataLink<EmoteData>> EmoteTextSlots;

  void Describe(Fields& fields) override;
};
using EmoteTrayDataWrapper = AuthoredObjectWrapper<EmoteTrayData>;

}  // namespace Zal
