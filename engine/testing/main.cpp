// Where every test program begins.
#include <gmock/gmock.h>

#include "engine/core/log.h"

namespace Engine {
void HearMistake(std::string_view text);
}

int main(int count, char** arguments) {
  testing::InitGoogleMock(&count, arguments);
  Engine::SetMistakeHandler(&Engine::HearMistake);
  return RUN_ALL_TESTS();
}
