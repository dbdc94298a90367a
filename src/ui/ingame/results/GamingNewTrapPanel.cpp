#include "ui/ingame/results/GamingNewTrapPanel.h"
