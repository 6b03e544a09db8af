#include "engine/fonts/writing_direction.h"

#include <fribidi/fribidi.h>

namespace Engine {

bool IsWrittenLeftwards(char32_t character) {
  return (character >= 0x590 && character < 0x900) || (character >= 0xFB1D && character < 0xFEFF);
}

void WritingDirection::BeginParagraph() { _direction = 0; }

std::vector<SeenCharacter> WritingDirection::Arrange(std::u32string_view line) {
  const auto length = static_cast<FriBidiStrIndex>(line.size());
  const std::vector<FriBidiChar> read(line.begin(), line.end());
  std::vector<FriBidiChar> seen(line.size() + 1);
  std::vector<FriBidiStrIndex> places(line.size());
  FriBidiParType direction = _direction ? _direction : FRIBIDI_PAR_ON;
  const bool isArranged =
      fribidi_log2vis(read.data(), length, &direction, seen.data(), nullptr, places.data(), nullptr) != 0;
  std::vector<SeenCharacter> arranged;
  for (int32_t i = 0; i < length; i++) {
    arranged.push_back(isArranged ? SeenCharacter{seen[i], places[i]} : SeenCharacter{line[i], i});
  }
  _direction = direction;
  return arranged;
}

}  // namespace Engine
