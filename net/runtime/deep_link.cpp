#include "net/runtime/deep_link.h"

#include <utility>

#include "base/support/url_utility.h"
#include "base/values/text.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"

namespace OrvexNet {

namespace {

// A scheme, a colon, and something behind it without blanks.
bool IsAbsolute(std::string_view url) {
  constexpr std::string_view LETTERS = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
  const size_t colon = url.find_first_not_of(std::string(LETTERS) + "0123456789+-.");
  return colon != url.npos && url[colon] == ':' && colon + 1 < url.size() &&
         Engine::Contains(LETTERS, url[0]) && url.find_first_of(" \t\r\n") == url.npos;
}

}  // namespace

DeepLinkInfos::DeepLinkInfos(std::string rawUrl, std::string sourceApplication, std::string annotation)
    : RawUrl(std::move(rawUrl)),
      SourceApplication(std::move(sourceApplication)),
      Annotation(std::move(annotation)) {
  if (!IsAbsolute(RawUrl)) return;
  Url = RawUrl;
  const std::string_view address = std::string_view(Url).substr(0, Url.find('#'));
  const size_t query = address.find('?');
  if (query == address.npos) return;
  for (const auto& [name, values] : Orvex::UrlUtility::ParseQueryString(address.substr(query))) {
    if (!name.empty()) Params[name] = Orvex::Join(values, ",");
  }
}

std::string DeepLinkInfos::ToText() const {
  std::vector<std::string> params;
  for (const auto& [name, value] : Params) params.push_back("{" + name + "=" + value + "}");
  return Orvex::Format("url:\"{0}\", sourceApplication:\"{1}\", annotation:\"{2}\", params:[{3}]", Url,
                       SourceApplication, Annotation, Orvex::Join(params, ","));
}

DeepLinkInfos DeepLink::Consume() {
  auto& device = Engine::World::Current().Get<Engine::Device>();
  return DeepLinkInfos(std::exchange(device.OpenedByUrl, ""));
}

}  // namespace OrvexNet
