// The program of tools/options.
#include "devtools/options/options_tool.h"

int main(int count, char** arguments) { return Zal::RunOptionsTool({arguments + 1, arguments + count}); }
