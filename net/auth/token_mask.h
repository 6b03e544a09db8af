// Makes the tokens of platforms unreadable for casual eyes before they go into a login. It hides nothing from
// anybody who has this program: the connection is what protects them.
#pragma once
#include <string>
#include <string_view>

namespace OrvexNet {

struct TokenMask {
  // Two hexadecimal digits for each character. The backend keeps a digest of them: another mask would lock players out.
  static std::string ToMask(std::string_view token);
};

}  // namespace OrvexNet
