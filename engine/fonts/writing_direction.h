// Hebrew and Arabic are written from the right to the left, and Arabic letters change with their neighbours.
#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

namespace Engine {

bool IsWrittenLeftwards(char32_t character);

struct SeenCharacter {
  char32_t Code;  // its form between its neighbours
  int32_t Place;  // in the line as it is read
};

class WritingDirection {
 public:
  // The characters of a line as they are seen, from the left to the right. A paragraph is asked line by line:
  // its first letter decides on which side all of them begin.
  std::vector<SeenCharacter> Arrange(std::u32string_view line);
  void BeginParagraph();

 private:
  uint32_t _direction = 0;  // of the paragraph; 0 until it is known
};

}  // namespace Engine
