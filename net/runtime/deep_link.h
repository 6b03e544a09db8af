// The link that opened the game.
#pragma once
#include <string>

#include "base/values/dictionary.h"

namespace OrvexNet {

struct DeepLinkInfos {
  explicit DeepLinkInfos(std::string rawUrl = "", std::string sourceApplication = "",
                         std::string annotation = "");
  std::string ToText() const;

  const std::string RawUrl;
  // The same when it is an absolute address; else empty.
  std::string Url;
  // By name; the values of a repeated name are joined by commas.
  Orvex::Dictionary<std::string, std::string> Params;
  const std::string SourceApplication;
  const std::string Annotation;
};

struct DeepLink {
  // Takes the link from the device: a second call answers an empty one.
  static DeepLinkInfos Consume();
};

}  // namespace OrvexNet
