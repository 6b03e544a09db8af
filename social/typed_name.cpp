#include "social/typed_name.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "social/gamer_id_provider.h"

namespace Zal {

using OrvexNet::ChangeGamerIdBody;

namespace {

constexpr size_t TAG = GamerIdProvider::TAG_LENGTH;

MendedName MendGamerId(const std::string& typed) {
  const size_t tag = typed.find(GamerIdProvider::TAG_SEPARATOR);
  MendedName mended = MendName(typed.substr(0, tag));
  if (tag == typed.npos) return mended;
  std::string digits = typed.substr(tag + 1);
  std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
  mended.Text += GamerIdProvider::TAG_SEPARATOR + digits.substr(0, TAG - 1);
  return mended;
}

}  // namespace

MendedName MendName(const std::string& typed) {
  MendedName mended;
  std::ranges::copy_if(typed, std::back_inserter(mended.Text), &ChangeGamerIdBody::IsAllowed);
  if (mended.Text.size() > ChangeGamerIdBody::LONGEST) {
    mended.Text.resize(ChangeGamerIdBody::LONGEST);
    mended.Complaint = "IDS_GAMER_ID_FTUE_TOO_LONG";
  } else if (mended.Text != typed) {
    mended.Complaint = "IDS_GAMER_ID_UNSUPPORTED_CHARACTER";
  }
  return mended;
}

bool ReadGamerId(Engine::InputField& input, Engine::Text& message, const char* hint) {
  const auto [gamerId, complaint] = MendGamerId(input.GetText());
  if (gamerId != input.GetText()) input.SetTextSilently(gamerId);
  const std::string own = GamerIdProvider::Instance().MyGamerInfo().GamerId;
  const bool isOwn = !gamerId.empty() && Orvex::EqualsIgnoringCase(gamerId, own);
  message.SetText(Localize(isOwn ? "IDS_FRIENDS_OWN_NAME_TYPED" : *complaint ? complaint : hint));
  return !isOwn && GamerIdProvider::GetTagFromGamerId(gamerId).size() == TAG &&
         gamerId.size() >= TAG + ChangeGamerIdBody::SHORTEST;
}

}  // namespace Zal
