// The quick chat of raid lobbies: a menu of six buttons, of which five open a list of ready-made sentences
// and the last one the emotes. Also the tips that the lobby could show.
#pragma once
#include <array>

#include "data/records/record.h"

namespace Zal {

struct SubMenuButtonItem : Record {
  std::string ButtonTitle;  // localisation keys
  std::string ButtonSentence;

  void Describe(Fields& fields) override;
};

struct RaidLobbyChatSubMenu : Record {
  std::string DefaultPreviewText;  // shown before the player picks a sentence
  std::vector<SubMenuButtonItem> ButtonsList;

  void Describe(Fields& fields) override;
};
using RaidLobbyChatSubMenuWrapper = AuthoredObjectWrapper<RaidLobbyChatSubMenu>;

struct RaidLobbyChatData : Record {
  static constexpr std::string_view CONFIG_KEY = "LOBBY_CHAT_CFG";
  static constexpr int32_t SENTENCES_PER_SUB_MENU = 9;

  int32_t CooldownInSecondsBetweenMessages = 0;
  Colour TagColor{0, 0, 0, 0};
  Colour TextPreviewColor{0, 0, 0, 0};
  std::array<ImageLink, 5> SubMenuColorSprites;
  std::array<std::string, 6> MainMenuButtonTitles;  // localisation keys
  std::array<DataLink<RaidLobbyChatSubMenu>, 5> SubMenus;

  // Menus and buttons count from 1. Any other number is reported and answers nothing.
  std::string GetMainMenuButtonTitle(int32_t index) const;
  std::vector<SubMenuButtonItem> GetSubMenuButtonsListFromIndex(int32_t index) const;
  std::string GetSubMenuDefaultPreviewText(int32_t index) const;
  std::optional<AssetIdentifier> GetButtonColorSprite(int32_t index) const;
  // The key of a sentence by its number across all lists, from 0 on; empty when there is no such sentence.
  std::string GetSentenceLocIdFromIndex(int32_t sentenceIndex) const;

  void Describe(Fields& fields) override;
};
using RaidLobbyChatDataWrapper = AuthoredObjectWrapper<RaidLobbyChatData>;

struct RaidTips : Record {
  int64_t Timer = 10'000;  // milliseconds without activity before a tip
  std::vector<std::string> LocIds;

  void Describe(Fields& fields) override;
};
using RaidTipsWrapper = AuthoredObjectWrapper<RaidTips>;

}  // namespace Zal
