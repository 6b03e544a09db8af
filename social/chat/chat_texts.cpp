#include "social/chat/chat_texts.h"

#include <algorithm>
#include <map>
#include <utility>

#include "base/values/text.h"
#include "content/localization/localization_loader.h"
#include "core/util/localize.h"
#include "engine/interface/text.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_role_text.h"
#include "social/known_names.h"

namespace Zal {

using OrvexNet::ChatMessage;

std::string GetElapsedTimeText(Orvex::DateTime posted) {
  const Orvex::TimeSpan passed = NetworkTimer::GetServerTimeOffset() - posted;
  if (passed.Days() >= 1) return Localize("IDS_DAY_AGO", {passed.Days()});
  if (passed.Hours() >= 1) return Localize("IDS_HOUR_AGO", {passed.Hours()});
  if (passed.Minutes() < 0) return posted.ToLocal().ToText("yyyy-MM-dd HH:mm");
  return passed.Minutes() < 1 ? Localize("IDS_JUST_NOW") : Localize("IDS_MIN_AGO", {passed.Minutes()});
}

std::string GetTimeText(Orvex::DateTime posted) {
  constexpr const char* DAY = "yyyy-MM-dd";
  const Orvex::DateTime time = posted.ToLocal();
  const bool isToday = time.ToText(DAY) == NetworkTimer::GetServerTimeOffset().ToLocal().ToText(DAY);
  return (isToday ? "" : LocalizationLoader::GetLocalizedShortDate(time) + " ") + time.ToText("HH:mm");
}

std::string GetNoticeText(const ChatMessage& notice) {
  using Kind = ChatMessage::Kind;
  static const std::map<Kind, const char*> KEYS = {
      {Kind::Joined, "IDS_JOIN_IN_CHAT_BANNER"},     {Kind::Left, "IDS_LEAVE_CHAT_BANNER"},
      {Kind::Removed, "IDS_USER_KICKED_FROM_GUILD"}, {Kind::NewLeader, "IDS_GUILD_LEADERSHIP_TRANSFERRED"},
      {Kind::Promoted, "IDS_USER_PROMOTED"},         {Kind::Demoted, "IDS_USER_DEMOTED"}};
  const auto key = KEYS.find(notice.Type);
  if (key == KEYS.end()) return "";
  const auto name = [](int64_t account) {
    const std::string known = KnownNames::Instance().Of(account);
    return "<b>" + (known.empty() ? "…" : known) + "</b>";
  };
  // Only some say who has done it.
  const bool isOthers = notice.DoneBy != 0 && (notice.Type == Kind::Joined || notice.Type == Kind::Removed);
  std::string text = Localize(std::string(key->second) + (isOthers ? "_OPTIONAL" : ""));
  if (notice.Role != 0)
    text = Orvex::Replace(text, "${role}", GuildRoleText(GuildProvider::Instance().FindRole(notice.Role)));
  return Orvex::Replace(Orvex::Replace(text, "${gamerid}", name(notice.Account)), "${gameridOptional}",
                        isOthers ? name(notice.DoneBy) : "");
}

std::string BreakWideWords(const std::string& message, Engine::Text& label, float width) {
  constexpr float SHARE = 0.9f;  // since letters aren't all as wide
  std::vector<std::string> words = Orvex::Split(message, ' ');
  for (std::string& word : words) {
    label.SetText(word);
    const float lines = label.PreferredSize().X / width;
    if (lines <= 1) continue;
    const auto length = std::max(static_cast<int32_t>(SHARE * Orvex::Utf16Length(word) / lines), 2);
    std::string rest = std::exchange(word, "");
    while (!rest.empty()) {
      const std::string line = Orvex::Utf16Prefix(rest, length);
      word += (word.empty() ? "" : "\n") + line;
      rest.erase(0, line.size());
    }
  }
  return Orvex::Join(words, " ");
}

}  // namespace Zal
