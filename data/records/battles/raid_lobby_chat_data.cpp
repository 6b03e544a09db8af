#include "data/records/battles/raid_lobby_chat_data.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

void SubMenuButtonItem::Describe(Fields& fields) {
  fields("btl", ButtonTitle);
  fields("bsl", ButtonSentence);
}

void RaidLobbyChatSubMenu::Describe(Fields& fields) {
  fields("smdpt", DefaultPreviewText);
  fields("smbl", ButtonsList);
}

void RaidLobbyChatData::Describe(Fields& fields) {
  fields("cbm", CooldownInSecondsBetweenMessages);
  fields("tc", TagColor);
  fields("tpc", TextPreviewColor);
  fields("sm1c", SubMenuColorSprites[0]);
  fields("sm2c", SubMenuColorSprites[1]);
  fields("sm3c", SubMenuColorSprites[2]);
  fields("sm4c", SubMenuColorSprites[3]);
  fields("sm5c", SubMenuColorSprites[4]);
  fields("mcmh1", MainMenuButtonTitles[0]);
  fields("mcmh2", MainMenuButtonTitles[1]);
  fields("mcmh3", MainMenuButtonTitles[2]);
  fields("mcmh4", MainMenuButtonTitles[3]);
  fields("mcmh5", MainMenuButtonTitles[4]);
  fields("mcmh6", MainMenuButtonTitles[5]);
  fields("sm1", SubMenus[0]);
  fields("sm2", SubMenus[1]);
  fields("sm3", SubMenus[2]);
  fields("sm4", SubMenus[3]);
  fields("sm5", SubMenus[4]);
}

void RaidTips::Describe(Fields& fields) {
  fields("rtt", Timer);
  fields("rtlid", LocIds);
}

namespace {

// The item with a number that counts from 1; none, and a message, for numbers without an item.
template <class Items>
auto* FindNumbered(const Items& items, int32_t number, const char* message) {
  const bool exists = number >= 1 && static_cast<size_t>(number) <= items.size();
  if (!exists) LogWrapper::LogError(message);
  return exists ? &items[static_cast<size_t>(number) - 1] : nullptr;
}

}  // namespace

std::string RaidLobbyChatData::GetMainMenuButtonTitle(int32_t index) const {
  const auto* const title =
      FindNumbered(MainMenuButtonTitles, index, "Wrong index received for main menu button text.");
  return title ? *title : "";
}

std::vector<SubMenuButtonItem> RaidLobbyChatData::GetSubMenuButtonsListFromIndex(int32_t index) const {
  const auto* const link = FindNumbered(SubMenus, index, "Wrong index received for submenu data");
  const Ptr<RaidLobbyChatSubMenu> menu = link ? link->GetNoWarning() : nullptr;
  return menu ? menu->ButtonsList : std::vector<SubMenuButtonItem>();
}

std::string RaidLobbyChatData::GetSubMenuDefaultPreviewText(int32_t index) const {
  const auto* const link =
      FindNumbered(SubMenus, index, "Couldn't load the default preview text for the submenu index received");
  const Ptr<RaidLobbyChatSubMenu> menu = link ? link->GetNoWarning() : nullptr;
  return menu ? menu->DefaultPreviewText : "";
}

std::optional<AssetIdentifier> RaidLobbyChatData::GetButtonColorSprite(int32_t index) const {
  const auto* const link = FindNumbered(SubMenuColorSprites, index, "Wrong index received for button sprite");
  return link ? link->GetNoWarning() : std::nullopt;
}

std::string RaidLobbyChatData::GetSentenceLocIdFromIndex(int32_t sentenceIndex) const {
  if (sentenceIndex < 0) return "";
  const auto buttons = GetSubMenuButtonsListFromIndex(sentenceIndex / SENTENCES_PER_SUB_MENU + 1);
  const auto button = static_cast<size_t>(sentenceIndex % SENTENCES_PER_SUB_MENU);
  return button < buttons.size() ? buttons[button].ButtonSentence : "";
}

}  // namespace Zal
