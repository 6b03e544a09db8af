#include "data/framework/type_name.h"

#include "engine/core/error.h"

namespace Zal {
namespace {

constexpr int MAX_DEPTH = 16;

class NameReader {
 public:
  NameReader(std::string_view input, const std::function<void(std::string_view)>& visit)
      : _input(input), _visit(visit) {}

  void ReadWhole() {
    ReadName(0);
    if (Next() != END) Fail("expected EOF");
  }

 private:
  static constexpr char END = 0;
  static constexpr char NAME = 'n';

  void ReadName(int depth) {
    if (depth > MAX_DEPTH) Fail("nested too deep");
    const char first = Next();
    if (first == '[') {
      ReadArguments(depth);
      if (Next() != NAME) Fail("expected name");
    } else if (first != NAME) {
      Fail("expected '[' or name");
    }
    _visit(_token);
  }

  void ReadArguments(int depth) {
    while (true) {
      ReadName(depth + 1);
      const char after = Next();
      if (after == ']') return;
      if (after != '|') Fail("expected '|' or ']'");
    }
  }

  // The next sign, NAME when it is a token, or END.
  char Next() {
    if (_input.empty()) return END;
    const size_t length = std::min(_input.find_first_of("[]|"), _input.size());
    if (length == 0) {
      const char sign = _input[0];
      _input.remove_prefix(1);
      return sign;
    }
    _token = _input.substr(0, length);
    _input.remove_prefix(length);
    return NAME;
  }

  [[noreturn]] static void Fail(const char* reason) {
    throw Engine::InvalidOperation(std::string("Type string syntax error: ") + reason + ".");
  }

  std::string_view _input;
  std::string_view _token;
  const std::function<void(std::string_view)>& _visit;
};

}  // namespace

void ForEachToken(std::string_view typeName, const std::function<void(std::string_view token)>& visit) {
  NameReader(typeName, visit).ReadWhole();
}

}  // namespace Zal
