#include "Pictures.h"
namespace art {
const std::map<std::string, Painter> FIGURE_STEPS;
}
