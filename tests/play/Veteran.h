#pragma once

// Makes the player one who has the intro, the first battle and every unlock behind, and nothing else yet: in the game
// that runs and in its save. A save that has a tutorial record keeps it.
void PassTheTutorial();
// The same for what is announced beside the chain of unlocks, once the save is loaded.
void KnowEveryFeature();
// To wait for after signing in with an empty save: it takes the new player from the intro straight home.
bool IsHomePastTheIntro();
