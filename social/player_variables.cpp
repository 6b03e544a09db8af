#include "social/player_variables.h"

#include "social/gamer_id_provider.h"

namespace Zal {

namespace {

std::string NameOfPlayer() {
  const GamerIdProvider& names = GamerIdProvider::Instance();
  const GamerInfos known = names.GetMyGamerInfo();
  const bool isChosen = names.MyNameState() == GamerIdProvider::NameState::Validated && !known.empty();
  return isChosen ? GamerIdProvider::GetPseudoFromGamerId(known.begin()->second.GamerId) : "";
}

}  // namespace

std::string FillVariables(std::string text) {
  for (size_t start = 0; (start = text.find("${", start)) != text.npos;) {
    const size_t end = text.find('}', start);
    if (end == text.npos) break;
    const std::string word = text.substr(start + 2, end - start - 2);
    const std::string value = word == "gamerid" ? NameOfPlayer() : "[" + word + "]";
    text.replace(start, end - start + 1, value);
    start += value.size();
  }
  return text;
}

}  // namespace Zal
