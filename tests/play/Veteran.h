#pragma once

// Makes the player one who has the intro, the first battle and every unlock behind, and nothing else yet: in the game
// that runs and in its save. A save that has a tutorial record keeps it.
void PassTheTutorial();
